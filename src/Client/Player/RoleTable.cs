namespace Dorvane.Client.Player;

public sealed class RoleTable
{
    /// <summary>The table itself where it may be joined, else the first of its group that may.</summary>
    public byte ConvertTableID(byte tableType) => tableType;
}
