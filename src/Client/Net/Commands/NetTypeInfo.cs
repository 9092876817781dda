namespace Dorvane.Client.Net.Commands;

/// <summary>The class behind one command id.</summary>
/// <param name="CmdType">The id.</param>
/// <param name="StructType">The class.</param>
/// <param name="StructSize">Bytes with the header and without a tail.</param>
/// <param name="TypeHashCode">The key to the layout of the class.</param>
public sealed record NetTypeInfo(NetCmdType CmdType, Type StructType, int StructSize, nint TypeHashCode);
