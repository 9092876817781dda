namespace Dorvane.Client.Net.Commands;

/// <summary>A command on its way to the network thread, which alone reads it from now on.</summary>
/// <param name="Cmd">An object of exactly the class that it was sent as.</param>
/// <param name="Hash">TypeSize.HASH of that class.</param>
public readonly record struct SendCmdPack(NetCmdBase Cmd, nint Hash);
