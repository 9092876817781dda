namespace Dorvane.Client.Config;

/// <summary>
/// How fish die when a skill, a laser or a freezing bullet catches them. Times are in seconds. For a pair of fields
/// that end in 1 and 2, each fish gets a time between the two. The ..._Speed fields are the speed factors to which
/// dying fish slow down; ShandDian_Speed isn't used, since lightning always stops them.
/// </summary>
public sealed class FishDeadTimeData
{
    /// <summary>
    /// Disaster: the fish slow down for the Dead time and, while they shake, for the DouDong time. Then they burn for
    /// the Stay time.
    /// </summary>
    public float TianZai_DouDong_Time;
    public float TianZai_Stay_Time1;
    public float TianZai_Stay_Time2;
    public float TianZai_Dead_Time1;
    public float TianZai_Dead_Time2;

    /// <summary>Freezing bullet: how long a fish stays frozen before it is gone.</summary>
    public float Bullet_BingDong_Dead_Time1;
    public float Bullet_BingDong_Dead_Time2;

    /// <summary>Freeze skill: how long a fish stays frozen before it is gone.</summary>
    public float BingDong_Dead_Time1;
    public float BingDong_Dead_Time2;

    /// <summary>Lightning: how long a fish takes to slow down to a stop.</summary>
    public float ShanDian_Dead_Time1;
    public float ShanDian_Dead_Time2;

    /// <summary>Tornado: how long it takes until the tornado begins to pull a fish in.</summary>
    public float LongJuanFeng_Dead_Time1;
    public float LongJuanFeng_Dead_Time2;

    /// <summary>
    /// Laser: a fish slows down for the Stay time and is gone after the Dead time that follows. It dissolves from the
    /// beginning. A freezing laser only freezes it for the Dead time.
    /// </summary>
    public float JiGuang_Stay_Time;
    public float JiGuang_Dead_Time1;
    public float JiGuang_Dead_Time2;

    public float ShandDian_Speed;
    public float JiGuang_Speed;
    public float JiGuang_BingDong_Speed;
    public float TianZai_Speed;
    public float BingDong_Speed;
}
