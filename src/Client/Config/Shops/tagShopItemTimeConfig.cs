namespace Dorvane.Client.Config;

/// <summary>The period from BeginTime until LastHour hours later, including both ends.</summary>
public readonly record struct tagShopItemTimeConfig(DateTime BeginTime, ushort LastHour)
{
    public bool Holds(DateTime moment) => moment >= BeginTime && moment <= BeginTime.AddHours(LastHour);
}
