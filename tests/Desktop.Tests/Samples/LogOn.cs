/*
 * Draws the log-on screen, its account windows and the messages that lie over it. ShowScreen is
 * the base of most scenes: it sets the server configuration and the remembered account, and then
 * switches the log-on window. Ask adds a message box on top of that. The real-name scene instead
 * starts from a logged-on player.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class LogOn : Sample
{
    public LogOn()
    {
        Scene("LogOnScreen", () => ShowScreen());
        Scene("LogOnScreenKnown", () => ShowScreen("tiefseetaucher_2026"));
        Scene("ForgottenAccounts", () =>
        {
            LogonRuntime.LogonLogicUI!.ChangeLogonWnd(LogonWnd_Status.LogonWnd_FindPS);
            // The names go in as one run of characters with 33 for each account, padded with NULs.
            // The first name fills positions 0 to 32 and the second starts at 33, so the count of
            // 2 needs 66 characters. A name longer than 33 would shift the ones after it.
            LogonRuntime.LogonLogicUI.ForgetPassWord.ShowAllAccount(
                [.. "captain_nemo".PadRight(33, '\0') + "tiefseetaucher_2026".PadRight(33, '\0')],
                [7, 8],
                2
            );
        });
        Prepare<LogonChangeAccout>(_ =>
        {
            foreach (var name in (string[])["tiefseetaucher_2026", "player_3", "13800138000", "captain_nemo"])
                GlobalLogon.Instance.AccountList.Add(NormalAccountInfo.Of(name, "secret"));
            // Two of the four accounts get a player name, so the list is drawn with named and
            // unnamed accounts together.
            PlayerNames.Keep("player_3", "SunnyTurtle7");
            PlayerNames.Keep("tiefseetaucher_2026", "深海里的猎人");
        });
        Scene("AccountRefused", () => Ask("Logon_Refused", "tiefseetaucher_2026"));
        Scene("AccountsUnread", () => Ask("Logon_Unread"));
        Scene("AccountDelete", () => Ask("Logon_Delete", "SunnyTurtle7 (tiefseetaucher_2026)"));
        Scene("RealNameOfBoundPhone", () =>
        {
            Play();
            // The phone number must reach the player's state before the real-name window is opened
            // on it.
            Hear(
                NetCmdType.CMD_LC_LoadUserEntity,
                new LC_Cmd_LoadUserEntity { UserEntityInfo = new() { Phone = 13800138000 } }
            );
            GlobalHallUIMgr.Instance.ShowRealnameAuth();
        });
        Fill<LogonQueueWnd>(queue => queue.Show(128, 95));
    }

    private static void Ask(string key, params ReadOnlySpan<object?> names)
    {
        ShowScreen("tiefseetaucher_2026");
        GlobalEffectMgr.Instance.ShowMessageBox(StringTable.Instance.GetString(key, names), MssageType.BeginAnew, 0, 0);
    }

    /// <summary>
    /// Shows the log-on screen, with <paramref name="account"/> remembered unless it is empty. Guests are allowed, as
    /// on our own servers.
    /// </summary>
    private static void ShowScreen(string account = "")
    {
        ServerSetting.Instance.ServerConfig = new JsonObject { ["guest"] = "1" };
        RememberedAccounts.Instance.Remember(NormalAccountInfo.Of(account, "secret"));
        // The window is closed and switched to again only after the configuration and the account
        // are in place.
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        LogonRuntime.LogonLogicUI.ChangeLogonWnd(LogonWnd_Status.LogonWnd_Init);
    }
}
