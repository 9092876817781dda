/*
 * Installs the actions for the settings and the help page as delegates on the window manager.
 * Begin has to run before they are used, also because SettingWind calls CloseSettingWind when it
 * closes. Opening and closing share one SettingWind.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Lobby.Settings;

/// <summary>Opens the settings, and the web page on which players find help.</summary>
internal sealed class SettingsFeature : IFeature
{
    private readonly SettingWind m_Setting = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.LastingWindows.Add(m_Setting);
        windows.ShowSettingWind = () =>
        {
            // A repeated call does nothing while the window is shown.
            if (!m_Setting.IsShow())
                m_Setting.OpenUI(OpenUIStyle.ScaleFade);
        };
        windows.CloseSettingWind = () => m_Setting.CloseUI(null, CloseUIStyle.ScaleFade);
        windows.ShowAboutOurWnd = static () =>
        {
            var language = StringTable.Instance.GetLanguage();
            var page = $"{ServerSetting.Instance.Website}/index/index/contact?channelID=3&lang={language}";
            LogMgr.Log(page);
            WebView.Instance.ShowWebView(page);
        };
    }
}
