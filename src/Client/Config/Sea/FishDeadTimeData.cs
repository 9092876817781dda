namespace Dorvane.Client.Config;

/// <summary>
/// When fish die of skills and lasers: seconds, drawn between the fields that end in 1 and 2, and the speed factors to which they slow down before.
/// </summary>
public sealed class FishDeadTimeData
{
    /// <summary>Disaster: the fish shake, stay and burn.</summary>
    public float TianZai_DouDong_Time, TianZai_Stay_Time1, TianZai_Stay_Time2, TianZai_Dead_Time1, TianZai_Dead_Time2;

    /// <summary>Freezing bullet.</summary>
    public float Bullet_BingDong_Dead_Time1, Bullet_BingDong_Dead_Time2;

    /// <summary>Freeze.</summary>
    public float BingDong_Dead_Time1, BingDong_Dead_Time2;

    /// <summary>Lightning.</summary>
    public float ShanDian_Dead_Time1, ShanDian_Dead_Time2;

    /// <summary>Tornado.</summary>
    public float LongJuanFeng_Dead_Time1, LongJuanFeng_Dead_Time2;

    /// <summary>Laser.</summary>
    public float JiGuang_Stay_Time, JiGuang_Dead_Time1, JiGuang_Dead_Time2;

    public float ShandDian_Speed, JiGuang_Speed, JiGuang_BingDong_Speed, TianZai_Speed, BingDong_Speed;
}
