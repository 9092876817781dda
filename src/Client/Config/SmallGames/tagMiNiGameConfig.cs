namespace Dorvane.Client.Config;

/// <summary>The lobby's list of sub-games, and the configuration of those that have a banker.</summary>
public sealed class tagMiNiGameConfig
{
    /// <summary>The sub-games by their number in the list.</summary>
    public Dictionary<byte, tagMiniGameShow> MiniGameShowIndex = [];

    public tagBrollaConfig brollaConfig = new();
    public tagDialConfig dialConfig = new();
    public tagCarConfig carConfig = new();
}
