namespace Dorvane.Client.Net.Commands;

/// <summary>256 flags, one bit each.</summary>
public sealed class int256
{
    [TypeInfo(0, 32)] public byte[] Value = new byte[32];
}
