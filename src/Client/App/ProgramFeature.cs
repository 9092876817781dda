using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.App;

/// <summary>What concerns the whole program: its end, a newer version, another language, another player.</summary>
internal sealed class ProgramFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var answers = windows.Answers;
        answers.On(Exit_Msg_5, _ => new(2, () =>
        {
            if (!windows.LeaveRoom())
                SDKMgr.Instance.ReleaseResource();
        }));
        answers.On(RetrunToUpdate, static _ => MessageRule.Always(() => LogicManager.Instance.ReturnToUpdate()));
        // There is nothing to do in an old program: whoever closes the box closes the game.
        answers.On(ForceUpdate, static ask =>
            new(0, () => Update(ask.Parts.Second), Close: LogicManager.Instance.Shutdown, IsSilent: true) { Text = ask.Parts.First, IsLast = true });
        answers.On(ForceUpdateOrSkipUpdate, static ask => new(3, () => Update(ask.Parts.Second)) { Text = ask.Parts.First });
        answers.On(LanguageSwitch, static _ => new(0, SwitchLanguage, IsSilent: true));

        // Nobody keeps announcements that come as a file; only a missing one is told.
        DownloadHandler.Instance.On(DownloadType.DOWNLOAD_ANNOUNCEMENT, (file, _) =>
        {
            if (file is null)
                windows.Tip("UOM_Login_GetNoticeError", 2);
        });
        news.Hear<tagReturnLogonEvent>(_ =>
        {
            PlayerRole.Instance.OnUserLogout();
            windows.ShutDown();
        });
    }

    /// <summary>The address comes from a server: only a web page is ever opened.</summary>
    private static void Update(string address)
    {
        RunningClient.Current.Host.Device.Browse(address);
        NativeInterface.RefreshAppStore();
        LogicManager.Instance.Shutdown();
    }

    private static void SwitchLanguage()
    {
        StringTable.Instance.SetLanguage(StringTable.Instance.LanguageSwitchNext);
        SceneMain.Instance.Restart();
    }
}
