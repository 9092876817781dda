using Dorvane.Client.LogOn;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Windows;

/// <summary>What the way into the hall needs beside its own windows.</summary>
public sealed partial class GlobalHallUIMgr
{
    private const string OpenIDKey = "chatAppOpenID";

    private readonly ReconnectOrLogon m_ReconnectOrLogon = new();
    private readonly LogonChangeNickName m_ChangeNickName = new();

    /// <summary>From where the hours of a remembered chat-app log-on count.</summary>
    public DateTime m_GetOpenidTime => default;

    /// <summary>Who the player is in the chat app. It outlives the program, so that the next start finds his file.</summary>
    public string openid
    {
        get => Preferences.Get(OpenIDKey) ?? "";
        set => Preferences.Set(OpenIDKey, value);
    }

    /// <summary>What he is called there.</summary>
    public string nickname { get; set; } = "";

    /// <summary>How many of the lobby's greetings the player has seen.</summary>
    public uint CheckopenuI { get; set; }

    /// <summary>The player still has to find a name.</summary>
    public bool IsNaming => !m_ChangeNickName.isNull;

    private static IPreferences Preferences => RunningClient.Current.Host.Preferences;

    public void ShowReconnectOrLogonWnd() => m_ReconnectOrLogon.OpenUI(OpenUIStyle.None);

    public void CloseReconnectOrLogonWnd() => m_ReconnectOrLogon.ShutDown();

    public void ShowChangeNickName() => m_ChangeNickName.ShowChangeNickName();

    public void ShutDownChangeNickname() => m_ChangeNickName.ShutDown();
}
