using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>What a cannon's shots cost.</summary>
/// <param name="Rates">The bullet rates, by index.</param>
/// <param name="Crazy">The multiple of its rapid fire.</param>
/// <param name="MinRate">The index of the room's lowest rate.</param>
public readonly record struct ShotPrice(ushort[] Rates, LauncherData Cannon, byte Crazy, byte MinRate)
{
    public long Least => At(MinRate);

    /// <summary>One shot, without rapid fire.</summary>
    public long At(byte rate) => rate < Rates.Length ? Cannon.CostOf(Rates[rate]) : 0;

    /// <summary>The highest rate below this one for which the gold still suffices; null for none.</summary>
    public byte? Lower(byte rate, uint gold)
    {
        for (var lower = rate - 1; lower >= MinRate; lower--)
            if (gold >= At((byte)lower))
                return (byte)lower;
        return null;
    }
}
