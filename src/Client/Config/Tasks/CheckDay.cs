namespace Dorvane.Client.Config;

/// <summary>One sign-in day: from VipLevel on its reward counts Multiple times. SliderNum fills the progress bar, in thousandths.</summary>
public sealed record CheckDay(ushort RewardID, ushort VipLevel, ushort Multiple, float SliderNum);
