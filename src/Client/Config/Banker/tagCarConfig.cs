namespace Dorvane.Client.Config;

/// <summary>The settings of the car race.</summary>
public sealed class tagCarConfig : BankerTable
{
    public uint MaxRate;
    public OrderedDictionary<byte, tagCarType> CarTypeMap = [];
    public List<tagCarValue> CarValueVec = [];

    /// <summary>Always 0: only the hall knows what a result pays.</summary>
    public byte GetResultRate(byte result) => 0;
}
