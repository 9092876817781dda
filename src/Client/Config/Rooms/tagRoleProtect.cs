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

    /// <summary>What one claim brings.</summary>
    /// <param name="extra">Of 100, by the VIP level.</param>
    public uint GoldWith(uint extra) => AddGlobel * (100 + extra) / 100;

    /// <summary>Until the next claim. A last one that lies in the future tells of a clock that was wrong, and keeps nobody waiting.</summary>
    public uint SecondsLeft(long lastClaim, long now)
    {
        const int drift = 60;
        var end = lastClaim + ProtectCDMin * 60;
        return lastClaim > now + drift ? 0 : (uint)Math.Max(0, end - now);
    }
}
