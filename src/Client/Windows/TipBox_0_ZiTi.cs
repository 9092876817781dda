namespace Dorvane.Client.Windows;

/// <summary>What a reward is for. It determines the title of the reward box.</summary>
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
