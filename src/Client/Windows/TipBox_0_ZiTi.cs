namespace Dorvane.Client.Windows;

/// <summary>What a reward box says that the reward is for.</summary>
public enum TipBox_0_ZiTi
{
    Exchange,
    Pay,
    Buy,
    Match,
    Rank,
    Sign,
    Online,
    Mission,
    Activity,
    Vip,
}
