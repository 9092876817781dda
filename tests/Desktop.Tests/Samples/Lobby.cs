/*
 * Registers the pictures of the lobby and the data its windows need. The constructor only stores
 * delegates; they run later, when a scene is drawn or a matching window opens. Lobby scenes go
 * through Enter, which logs a player on before it builds the hall window, and head bar scenes go
 * through ShowHead. Enter is also called by the Notices samples, so a change to it shows in their
 * picture too.
 */
using Dorvane.Client.Lobby;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Lobby : Sample
{
    public Lobby()
    {
        Scene("Lobby", () => Enter(null));
        Scene("LobbyRooms", () => Enter(ConstValue.IsRetrunFromGame));
        Scene("HeadBar", () => ShowHead(HeadStatue.Head_Normal));
        Scene("HeadBarContest", () => ShowHead(HeadStatue.Head_Contest));
        Scene("LevelUp", () => GlobalHallUIMgr.Instance.ShowToUpgrade(28, 9, 0));
        Prepare<HallLoginUI_BaseWind>(_ => LogOnWithRates());
        Prepare<TipBox_0>(box =>
            box.InitBox(
                TipBox_0_ZiTi.Sign,
                [new(101, 25_000, 0), new(102, 30, 0), new(200, 1250, 0), new(905, 2, 0)],
                2,
                null
            )
        );
    }

    internal static void Enter(object? from)
    {
        LogOnWithRates();
        // Prevents greetings from opening over the lobby.
        GlobalHallUIMgr.Instance.CheckopenuI = 9;
        new HallLogicUI().Init(new HallLogic(), from);
    }

    /// <summary>Logs on a player who may enter all rooms.</summary>
    private static void LogOnWithRates()
    {
        var player = new tagRoleInfo
        {
            NickName = "深海里的猎人",
            wLevel = 28,
            GameID = 100286,
            dwGlobeNum = 1_286_500_000,
            dwCurrencyNum = 3020,
            dwMedalNum = 12850,
        };
        // Sets bits 0 to 8 of RateValue, and must be done before Play hands the player to the role
        // state.
        for (var rate = 0u; rate < 9; rate++)
            int256Function.SetBitStates(player.RateValue, rate, true);
        Play(player);
    }

    private static void ShowHead(HeadStatue statue)
    {
        Play();
        PlayerRole.Instance.RoleMe.SetSeat(0);
        BulletTime.Instance.AddTime(38);
        // The monthly rank is set before the bar is shown, and for the contest bar alone; the
        // normal bar gets none.
        if (statue == HeadStatue.Head_Contest)
            PlayerRole.Instance.RoleMe.SetMonthInfo(new() { bMonthID = 1, dwMonthScore = 128_650, dwIndex = 2 });
        GlobalHallUIMgr.Instance.ShowHead(statue);
    }
}
