namespace Dorvane.Client.Config;

/// <summary>Configuration of the runner game.</summary>
public sealed class tagSkellanConfig
{
    public uint JoinRoomNum;
    public float PlayerGravityScale = 0.5f;

    /// <summary>
    /// The upward push of a tap. UpSpeedAdd is the upward speed that the runner gains each second while the player
    /// keeps pressing; 1 is half the window's height a second.
    /// </summary>
    public float MouseUpForce = 80;
    public float UpSpeedAdd = 2;

    /// <summary>
    /// Seconds that a player may pause a run. After that, the run is over and the player leaves the game.
    /// </summary>
    public float PauseTime;

    public uint FarDistanceTime = 1440;

    /// <summary>The price of a run in gold.</summary>
    public uint TableFee;

    /// <summary>
    /// The shortest distance with which a rewarded player also gets a share of the prize pool. RankGetRewardIndex is
    /// the last rank that clients show as rewarded. The hall rewards the ranks in <see cref="Reward"/>, so the two must
    /// agree.
    /// </summary>
    public uint GetRewardConditions;
    public uint RankGetRewardIndex;

    public uint TreasureGetRewardIndex;
    public uint SendRewardTime;

    /// <summary>Every ChangeSpeedtime seconds, all layers become faster by ChangeSpeedAdd units a second.</summary>
    public uint ChangeSpeedtime = 30;
    public float ChangeSpeedAdd = 0.2f;

    /// <summary>Metres that the player covers for each unit that the ground scrolls.</summary>
    public float DistanceRate;

    /// <summary>Rewards by rank, from 1.</summary>
    public Dictionary<byte, tagSkellanReward> Reward = [];

    public OrderedDictionary<SkellanBgType, SkellanBgConfig> SkellanPillarConfigDic = [];

    /// <summary>The scrolling speed of the ground at the start of a run, in units a second.</summary>
    public float GetFirstSpeed() => SkellanPillarConfigDic[SkellanBgType.Bottom_Stone].Speed;

    /// <summary>
    /// The distance in metres that a player covers in a run of <paramref name="seconds"/> seconds. The hall rejects
    /// runs that claim more, but allows for clocks that differ by a few seconds.
    /// </summary>
    public double GetDistance(double seconds)
    {
        var steps = Math.Floor(seconds / ChangeSpeedtime);
        // How long a step has been in effect, on average: the first for the longest time, the last for the shortest.
        var secondsPerStep = seconds - (ChangeSpeedtime * (steps + 1) / 2);
        var scrolled = (GetFirstSpeed() * seconds) + (ChangeSpeedAdd * steps * secondsPerStep);
        return scrolled * DistanceRate;
    }
}
