namespace Dorvane.Client.Net.Commands;

/// <summary>The class of a command ID.</summary>
/// <param name="CmdType">The ID.</param>
/// <param name="StructType">The class.</param>
/// <param name="StructSize">Size of the command in bytes, with its header but without a last field of variable
/// length.</param>
/// <param name="TypeHashCode">Key of the class's layout in <see cref="TypeMapping"/>.</param>
public sealed record NetTypeInfo(NetCmdType CmdType, Type StructType, int StructSize, nint TypeHashCode);
