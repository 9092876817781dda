using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// One catch, as the server decided it. The caught fish, their coins and the player's statistics share this object.
/// </summary>
public sealed class CatchedData
{
    /// <summary>Seat of the player who made the catch, as numbered on this screen.</summary>
    public byte ClientSeat;

    /// <summary>
    /// The player's purse at the time of the catch. Coins are only credited while the seat still has this purse: not to
    /// a later player, and not after the server has sent a new total, which already includes them.
    /// </summary>
    public Purse? Purse;

    public CatchedType CatchType;

    /// <summary>The kind of cannon or, for a skill, the kind of skill.</summary>
    public byte SubType;

    /// <summary>Gold for the whole catch.</summary>
    public int GoldNum;

    public byte RateIndex;

    public List<CatchFishData> FishList = [];

    /// <summary>Number of coins of this catch that have arrived.</summary>
    public byte GoldFinished;

    public byte byCrazyMultiple;

    /// <summary>
    /// The factor by which a fish's value is multiplied: a fixed one for each skill, otherwise the bullet rate. The
    /// price of a cannon's shots doesn't matter.
    /// </summary>
    public int Multiple =>
        CatchType == CatchedType.CATCHED_SKILL
            ? SkillSetting.Instance.SkillDataList[SubType].multiple
            : BulletSetting.Instance.BulletRate[RateIndex];

    /// <summary>Gold for one fish of this kind; 0 if the configuration tables don't contain the kind.</summary>
    public int GoldOf(byte fishType)
    {
        if (FishSetting.Instance.FishDataList.ElementAtOrDefault(fishType) is { } kind)
            return kind.Gold * Multiple;
        LogMgr.Log("错误的鱼类型:" + fishType);
        return 0;
    }
}
