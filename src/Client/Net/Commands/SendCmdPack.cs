namespace Dorvane.Client.Net.Commands;

/// <summary>
/// A command in the queue of the connection's thread. The sender must not change the command any more.
/// </summary>
/// <param name="Cmd">The command.</param>
/// <param name="Hash"><see cref="TypeSize{T}.HASH"/> of the command's class: the key of its layout.</param>
public readonly record struct SendCmdPack(NetCmdBase Cmd, nint Hash);
