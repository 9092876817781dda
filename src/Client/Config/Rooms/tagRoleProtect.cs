namespace Dorvane.Client.Config;

/// <summary>Relief gold for players who have run dry.</summary>
public sealed class tagRoleProtect
{
    public byte ProtectSum;

    /// <summary>Minutes from one claim to the next.</summary>
    public byte ProtectCDMin;

    public uint AddGlobel;
    public uint MaxGlobelSum;

    /// <summary>Below this much gold a player may claim.</summary>
    public uint OpenProtectGlobelSum;

    public Dictionary<byte, byte> TableMap = [];
}
