namespace Dorvane.Client.Config;

/// <summary>The boss hunt.</summary>
public sealed class tagQuorvik
{
    /// <summary>Degrees a second, and the two angles between which the needle swings.</summary>
    public uint PointerRotateSpeed;
    public int PointerRotateMax;
    public int PointerRotateMin;

    public byte JoinRoomId;
    public OrderedDictionary<byte, tagQuorvik_Gold> Quorvik_GoldDict = [];

    /// <summary>The band of a reward; band 1 where none covers it.</summary>
    public tagQuorvik_Gold GetHunterGold(long fishgold) =>
        Quorvik_GoldDict.Values.FirstOrDefault(band => band.MiniGold <= fishgold && fishgold <= band.MaxGold) ?? Quorvik_GoldDict[1];
}
