namespace Dorvane.Client.Config;

/// <summary>The lobby's sub-games, and the tables of those with a banker.</summary>
public sealed class tagMiNiGameConfig
{
    /// <summary>By place in the list, from 0 without gaps.</summary>
    public Dictionary<byte, tagMiniGameShow> MiniGameShowIndex = [];

    public tagBrollaConfig brollaConfig = new();
    public tagDialConfig dialConfig = new();
    public tagCarConfig carConfig = new();
}
