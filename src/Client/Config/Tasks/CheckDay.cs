namespace Dorvane.Client.Config;

/// <summary>
/// The reward for signing in on a day of the month. Players of VIP level VipLevel or higher get it Multiple times,
/// others once; if VipLevel is 0, everybody gets it once. SliderNum is how far the progress bar is filled, in
/// thousandths, after as many sign-ins as the day's number.
/// </summary>
public sealed record CheckDay(ushort RewardID, ushort VipLevel, ushort Multiple, float SliderNum);
