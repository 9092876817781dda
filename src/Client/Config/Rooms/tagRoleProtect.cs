namespace Dorvane.Client.Config;

/// <summary>Free gold for players in a fish room who have run out of it.</summary>
public sealed class tagRoleProtect
{
    public byte ProtectSum;

    /// <summary>Minutes that a player must wait between two claims.</summary>
    public byte ProtectCDMin;

    public uint AddGlobel;
    public uint MaxGlobelSum;

    /// <summary>Not used: a player may claim when he can't pay for a shot at the room's highest bullet rate.</summary>
    public uint OpenProtectGlobelSum;

    public Dictionary<byte, byte> TableMap = [];

    /// <summary>The gold that a player gets for one claim.</summary>
    /// <param name="extra">What his VIP level adds, in percent.</param>
    public uint GoldWith(uint extra) => AddGlobel * (100 + extra) / 100;

    /// <summary>
    /// Seconds until a player may claim again. 0 if his last claim is more than a minute in the future: some clock was
    /// wrong then, and the player shouldn't have to wait for that.
    /// </summary>
    public uint SecondsLeft(long lastClaim, long now)
    {
        const int drift = 60;
        var end = lastClaim + (ProtectCDMin * 60);
        if (lastClaim > now + drift)
            return 0;
        return (uint)Math.Max(0, end - now);
    }
}
