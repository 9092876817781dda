using System.Text.Json.Nodes;

namespace Dorvane.Client.Config;

/// <summary>Switches with which the servers show and hide parts of the game.</summary>
public partial class ServerSetting
{
    /// <summary>
    /// One bit for each <see cref="GameSystem"/>: 1 shows the feature. At first, all features before
    /// <see cref="GameSystem.CDKey"/> are shown.
    /// </summary>
    public long ShowSystem = (1L << (int)GameSystem.CDKey) - 1;

    /// <summary>One bit for each <see cref="GameKind"/>: 1 opens the sub-game. At first, all are open.</summary>
    public long ShowGame = (1L << 10) - 1;

    /// <summary>
    /// False hides several buttons, whatever their own switches say: sharing, ranking, promoter and customer service in
    /// the lobby, and customer service and phone registration on the log-on screen. The sign-in window then doesn't
    /// open by itself. The game never sets this to false.
    /// </summary>
    public bool ShowKeFu = true;

    public bool ShowExtraBtn = true;
    public bool SHOW_PING;
    public bool InAppReview;
    public bool WeixinLogon;
    public string ShareWebUrl = "";
    public string ShareTxt = "";
    public string ShareImgUrl = "";
    public string TalkingData_AppID = "";
    public string Wechat_AppID = "";

    /// <summary>True if the contests are open.</summary>
    public bool ShowMatchGuide => ReadServerConfig("ShowMatchGuide", false);

    public bool IsShowGame(GameKind gameKind) => ((ShowGame >> (int)gameKind) & 1) != 0;

    public bool IsShowSystem(GameSystem gameSystem)
    {
        var isShown = ((ShowSystem >> (int)gameSystem) & 1) != 0;
        LogMgr.Log($"{gameSystem}:{isShown}");
        return isShown;
    }

    /// <summary>
    /// A switch that the web site sends: only "1" turns it on. <paramref name="defaultValue"/> if it sends none.
    /// </summary>
    public bool ReadServerConfig(string key, bool defaultValue) =>
        FromWebSite(key) is { } text ? text == "1" : defaultValue;

    public string ReadServerConfig(string key, string defaultValue) => FromWebSite(key) ?? defaultValue;

    /// <summary>A setting from the web site, empty if its value is null; null if the web site sends none.</summary>
    private string? FromWebSite(string key)
    {
        return Find(gameConfig) ?? Find(ServerConfig);

        string? Find(JsonObject? settings)
        {
            if (settings is null || !settings.TryGetPropertyValue(key, out var value))
                return null;
            return value?.ToString() ?? "";
        }
    }
}
