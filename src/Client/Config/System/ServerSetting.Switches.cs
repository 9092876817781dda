using System.Text.Json.Nodes;

namespace Dorvane.Client.Config;

/// <summary>What the servers show and hide.</summary>
public partial class ServerSetting
{
    /// <summary>Features by their bits: all but the last three before End.</summary>
    public long ShowSystem = (1L << (int)GameSystem.CDKey) - 1;

    /// <summary>Sub-games by their bits.</summary>
    public long ShowGame = (1L << 10) - 1;

    /// <summary>The master switch of the lobby's sign-in, share, rank, promoter and registration buttons.</summary>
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

    /// <summary>The contests are open.</summary>
    public bool ShowMatchGuide => ReadServerConfig("ShowMatchGuide", false);

    public bool IsShowGame(GameKind gameKind) => (ShowGame >> (int)gameKind & 1) != 0;

    public bool IsShowSystem(GameSystem gameSystem)
    {
        var isShown = (ShowSystem >> (int)gameSystem & 1) != 0;
        LogMgr.Log($"{gameSystem}:{isShown}");
        return isShown;
    }

    /// <summary>A switch that the web site pushes: on for "1" only.</summary>
    public bool ReadServerConfig(string key, bool defaultValue) => Pushed(key) is { } text ? text == "1" : defaultValue;

    public string ReadServerConfig(string key, string defaultValue) => Pushed(key) ?? defaultValue;

    private string? Pushed(string key)
    {
        foreach (var settings in (JsonObject?[])[gameConfig, ServerConfig])
            if (settings is not null && settings.TryGetPropertyValue(key, out var value))
                return value?.ToString() ?? "";
        return null;
    }
}
