namespace Dorvane.Client.Config;

/// <summary>The challenge of a fish table. The times are seconds.</summary>
public sealed class tagPriceGameConfig
{
    /// <summary>Gold shot for each gold of the shown pool.</summary>
    public int FishGoleRate;

    public int FishGoldRefreshTime;
    public int GetAllServerInfoTime;
}
