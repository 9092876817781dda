namespace Dorvane.Client.Config;

/// <summary>Configuration of the gem game.</summary>
public sealed class tagQuibConfig
{
    public uint JoinRoomNum;

    /// <summary>Bets that a player can choose: gold per line, by the bet's number from 1.</summary>
    public Dictionary<byte, uint> EveryLineBetMap = [];

    public Dictionary<int, tagQuibLevelConfig> LevelMap = [];
    public Dictionary<byte, List<tagQuibLineReward>> LineReward = [];

    /// <summary>The bonus ball's possible paths, by the target that they lead to.</summary>
    public Dictionary<sbyte, List<tagQuibDragLine>> DragLineDic = [];

    /// <summary>
    /// The gold that a group of <paramref name="linenumbers"/> equal gems pays for each gold bet on a line; -1 if the
    /// table has no entry for it.
    /// </summary>
    public float GetRewardRate(byte level, DiamondType diamondtype, int linenumbers)
    {
        var rowsOfLevel = LineReward.GetValueOrDefault(level);
        var row = rowsOfLevel?.FindLast(reward => reward.LianJieShu == linenumbers);
        var isGem = diamondtype is >= DiamondType.BAI_YU and <= DiamondType.ZUAN_SHI;
        var rate = -1f;
        if (isGem && row is not null)
            rate = RateOf(row, diamondtype);
        if (rate == -1)
            LogMgr.Log(
                $"读取不到当前配置level：{level}  diamondtype:{diamondtype}    Linenumbers:{linenumbers}   currate:{rate}"
            );
        return rate;
    }

    /// <summary>The gold that the bonus ball wins at a target.</summary>
    /// <param name="target">Counted from 1.</param>
    /// <param name="held">What the player has won in the game so far.</param>
    public long BallPrize(int target, long held)
    {
        // All paths to one target pay the same.
        var percent = DragLineDic[(sbyte)target][0].percent;
        return held * percent / 100;
    }

    /// <summary>The rate for one of the five gems of a level; the gems of all levels are numbered in one row.</summary>
    private static float RateOf(tagQuibLineReward row, DiamondType gem) =>
        (((int)gem - 1) % 5) switch
        {
            0 => row.baoshi1,
            1 => row.baoshi2,
            2 => row.baoshi3,
            3 => row.baoshi4,
            _ => row.baoshi5,
        };
}
