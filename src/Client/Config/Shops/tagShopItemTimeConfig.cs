namespace Dorvane.Client.Config;

/// <summary>Some hours from a moment on. Both ends belong to it.</summary>
public readonly record struct tagShopItemTimeConfig(DateTime BeginTime, ushort LastHour)
{
    public bool Holds(DateTime moment) => moment >= BeginTime && moment <= BeginTime.AddHours(LastHour);
}
