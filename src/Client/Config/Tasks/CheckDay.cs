namespace Dorvane.Client.Config;

/// <summary>
/// The reward for a sign-in day. Players of VIP level VipLevel or higher get it Multiple times; if VipLevel is 0, everybody gets it once. SliderNum is how far
/// the progress bar is filled when this day is reached, in thousandths.
/// </summary>
public sealed record CheckDay(ushort RewardID, ushort VipLevel, ushort Multiple, float SliderNum);
