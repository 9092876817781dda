namespace Dorvane.Client.Config;

/// <summary>Configuration of the challenges in fish rooms. Times are in seconds.</summary>
public sealed class tagPriceGameConfig
{
    /// <summary>How much gold players must shoot for the prize pool to grow by 1 gold.</summary>
    public int FishGoleRate;

    public int FishGoldRefreshTime;
    public int GetAllServerInfoTime;
}
