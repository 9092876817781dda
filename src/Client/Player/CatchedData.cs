using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>One catch, as the server decided it. Its fish, its coins and the player's records share it.</summary>
public sealed class CatchedData
{
    /// <summary>Where its player sat.</summary>
    public byte ClientSeat;

    /// <summary>Whose gold it is. Whoever sits there later gets none of it.</summary>
    public Purse? Purse;

    public CatchedType CatchType;

    /// <summary>The cannon's kind, or the skill.</summary>
    public byte SubType;

    /// <summary>Of the whole catch.</summary>
    public int GoldNum;

    public byte RateIndex;

    public List<CatchFishData> FishList = [];

    /// <summary>How many of its coins have arrived.</summary>
    public byte GoldFinished;

    public byte byCrazyMultiple;

    /// <summary>What one gold of a fish's worth brings: a skill has a value of its own, a shot that of its rate.</summary>
    public int Multiple => CatchType == CatchedType.CATCHED_SKILL ? SkillSetting.Instance.SkillDataList[SubType].multiple : BulletSetting.Instance.BulletRate[RateIndex];

    /// <summary>What one of its fish brings; nothing for a kind that the tables don't know.</summary>
    public int GoldOf(byte fishType)
    {
        if (FishSetting.Instance.FishDataList.ElementAtOrDefault(fishType) is { } kind)
            return kind.Gold * Multiple;
        LogMgr.Log("错误的鱼类型:" + fishType);
        return 0;
    }
}
