namespace Dorvane.Client.Config;

/// <summary>The settings of the car race.</summary>
public sealed class tagCarConfig : BankerTable
{
    public uint MaxRate;
    public OrderedDictionary<byte, tagCarType> CarTypeMap = [];
    public List<tagCarValue> CarValueVec = [];

    /// <summary>
    /// Always 0, so that the client sends a bet without checking whether the banker could pay if this car won: the hall
    /// checks that. What a car pays is in <see cref="tagCarType.RateValue"/>.
    /// </summary>
    public byte GetResultRate(byte result) => 0;
}
