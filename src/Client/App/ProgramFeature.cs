using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.App;

/// <summary>Features that concern the whole program: exit, update, change of language and log-off.</summary>
internal sealed class ProgramFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var answers = windows.Answers;
        answers.On(Exit_Msg_5, _ => new MessageRule(Layout: 2, Confirm: Exit));
        answers.On(RetrunToUpdate, static _ => MessageRule.Always(() => LogicManager.Instance.ReturnToUpdate()));
        answers.On(ForceUpdate, RequireUpdate);
        answers.On(ForceUpdateOrSkipUpdate, OfferUpdate);
        answers.On(LanguageSwitch, static _ => new MessageRule(Layout: 0, Confirm: SwitchLanguage, IsSilent: true));

        // The client doesn't use downloaded announcements. It only tells the player if the download failed.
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

        void Exit()
        {
            var wasInRoom = windows.LeaveRoom();
            if (!wasInRoom)
                SDKMgr.Instance.ReleaseResource();
        }
    }

    /// <summary>
    /// The game can't be played with a client that is too old: closing the box ends the program.
    /// </summary>
    private static MessageRule RequireUpdate(MessageAsk ask)
    {
        var (question, address) = ask.Parts;
        return new(Layout: 0, () => OpenDownloadPage(address), Close: LogicManager.Instance.Shutdown, IsSilent: true)
        {
            Text = question,
            IsBlocking = true,
        };
    }

    private static MessageRule OfferUpdate(MessageAsk ask)
    {
        var (question, address) = ask.Parts;
        return new(Layout: 3, () => OpenDownloadPage(address)) { Text = question };
    }

    /// <summary>
    /// Opens the download page and ends the program. The address comes from a server, so the device only opens it if it
    /// is a web page.
    /// </summary>
    private static void OpenDownloadPage(string address)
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
