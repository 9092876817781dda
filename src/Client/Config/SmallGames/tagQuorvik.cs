namespace Dorvane.Client.Config;

/// <summary>Configuration of the boss hunt.</summary>
public sealed class tagQuorvik
{
    /// <summary>
    /// The speed of the aiming needle in degrees a second. It swings between the angles PointerRotateMin and
    /// PointerRotateMax, in degrees.
    /// </summary>
    public uint PointerRotateSpeed;
    public int PointerRotateMax;
    public int PointerRotateMin;

    public byte JoinRoomId;
    public OrderedDictionary<byte, tagQuorvik_Gold> Quorvik_GoldDict = [];

    /// <summary>The band that contains a reward of <paramref name="fishgold"/> gold; band 1 if none does.</summary>
    public tagQuorvik_Gold GetHunterGold(long fishgold) =>
        Quorvik_GoldDict.Values.FirstOrDefault(band => band.MiniGold <= fishgold && fishgold <= band.MaxGold)
        ?? Quorvik_GoldDict[1];
}
