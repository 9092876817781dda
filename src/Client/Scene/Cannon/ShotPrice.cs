using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>What a cannon's shots cost.</summary>
/// <param name="Rates">The bullet rates, by index.</param>
/// <param name="Crazy">The cannon's rapid-fire multiple; 1 without rapid fire.</param>
/// <param name="MinRate">The index of the room's lowest rate.</param>
public readonly record struct ShotPrice(ushort[] Rates, LauncherData Cannon, byte Crazy, byte MinRate)
{
    public long Least => PriceAt(MinRate);

    /// <summary>Price of one shot at a rate, without rapid fire; 0 if there is no such rate.</summary>
    public long PriceAt(byte rate) => rate < Rates.Length ? Cannon.CostOf(Rates[rate]) : 0;

    /// <summary>
    /// Index of the highest rate below <paramref name="rate"/> at which the player can pay a shot without rapid fire;
    /// null if there is none.
    /// </summary>
    public byte? AffordableBelow(byte rate, uint gold)
    {
        for (var lower = rate - 1; lower >= MinRate; lower--)
            if (gold >= PriceAt((byte)lower))
                return (byte)lower;
        return null;
    }
}
