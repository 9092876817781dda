namespace Dorvane.Client.Config;

/// <summary>The runner game.</summary>
public sealed class tagSkellanConfig
{
    public uint JoinRoomNum;
    public float PlayerGravityScale = 0.5f;

    /// <summary>The push of a tap, and what holding it adds to the speed each second.</summary>
    public float MouseUpForce = 80;
    public float UpSpeedAdd = 2;

    /// <summary>Seconds that a run may stand in its break. Then it is over, and the player leaves.</summary>
    public float PauseTime;

    public uint FarDistanceTime = 1440;

    /// <summary>Gold that a run costs.</summary>
    public uint TableFee;

    /// <summary>The least distance that earns a share of the pool, and the last place that is rewarded.</summary>
    public uint GetRewardConditions;
    public uint RankGetRewardIndex;

    public uint TreasureGetRewardIndex;
    public uint SendRewardTime;

    /// <summary>Every so many seconds all layers run so much faster.</summary>
    public uint ChangeSpeedtime = 30;
    public float ChangeSpeedAdd = 0.2f;

    /// <summary>Distance for each unit that the ground runs.</summary>
    public float DistanceRate;

    /// <summary>By place, from 1.</summary>
    public Dictionary<byte, tagSkellanReward> Reward = [];

    public OrderedDictionary<SkellanBgType, SkellanBgConfig> SkellanPillarConfigDic = [];

    /// <summary>The ground's speed when a run begins.</summary>
    public float GetFirstSpeed() => SkellanPillarConfigDic[SkellanBgType.Bottom_Stone].Speed;

    /// <summary>How far a run can have led after so many seconds.</summary>
    public double GetDistance(double seconds)
    {
        var steps = Math.Floor(seconds / ChangeSpeedtime);
        var way = GetFirstSpeed() * seconds + ChangeSpeedAdd * steps * (seconds - ChangeSpeedtime * (steps + 1) / 2);
        return way * DistanceRate;
    }
}
