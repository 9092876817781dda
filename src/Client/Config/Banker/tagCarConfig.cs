namespace Dorvane.Client.Config;

/// <summary>The car race.</summary>
public sealed class tagCarConfig : BankerTable
{
    public uint MaxRate;
    public OrderedDictionary<byte, tagCarType> CarTypeMap = [];
    public List<tagCarValue> CarValueVec = [];

    /// <summary>The hall alone decides what a result pays.</summary>
    public byte GetResultRate(byte result) => 0;
}
