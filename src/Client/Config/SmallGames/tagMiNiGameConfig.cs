namespace Dorvane.Client.Config;

/// <summary>The lobby's list of sub-games, and the configuration of those that have a banker.</summary>
public sealed class tagMiNiGameConfig
{
    /// <summary>
    /// The sub-games by their ShowIndex. It doesn't determine their order in the lobby: the server's setting
    /// "minigamesSort" does.
    /// </summary>
    public Dictionary<byte, tagMiniGameShow> MiniGameShowIndex = [];

    public tagBrollaConfig brollaConfig = new();
    public tagDialConfig dialConfig = new();
    public tagCarConfig carConfig = new();
}
