/*
 * Draws the ocean slot game, its side games and the help pages of both slot games. A scene logs a
 * player on, opens a window, presses its buttons, and then passes in the reply that the hall would
 * send. The reply has to come after the press, and Step then runs the animation up to the moment
 * of the picture. Spin and PlayWithCards share this work between the scenes.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games;
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Games.OceanSlot;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class OceanReels : Sample
{
    public OceanReels()
    {
        Prepare<Ploom_Main>(static _ => PlayWithCards());
        Prepare<Ploom_Bet>(static _ => Play());
        Prepare<Ploom_LuckShell>(static _ => Play());
        Prepare<Ploom_Multiple>(static _ => PlayWithCards());
        Scene("OceanHelpSpins", static () => ReadHelp<Ploom_Help>(page: 2));
        Scene("OceanHelpGames", static () => ReadHelp<Ploom_Help>(page: 3));
        Scene("NineLinesHelpWins", static () => ReadHelp<UI_Trov_Help>(page: 2));
        Scene("NineLinesHelpWheel", static () => ReadHelp<UI_Trov_Help>(page: 3));
        Scene("OceanDoubled", static () =>
        {
            Play();
            new Ploom_Bet().ShowPloom_Bet(128_000, static () => { });
            Tap("Bet2/Red");
            // The bonus is twice the 128,000 that the window was opened with, as for a bet that
            // was won.
            Hear(CMD_LC_PloomBiBei, new MC_Pkt_PloomBiBei
            {
                byResult = 1,
                byResultFlower = 0,
                iBonus = 256_000,
                iBiBeiNum = 4,
            });
            Step(0.9f);
        });
        Scene("OceanShells", static () =>
        {
            Play();
            new Ploom_LuckShell().ShowPloom_LuckShell(10_000);
            Tap("Tip/ConfirmBtn");
            Tap("AllShell/Shell23");
            // The numbers have to agree with each other: byCell[2] is 5, which equals
            // iBonusMultiple, and 5 times the 10,000 passed to the window gives the bonus of
            // 50,000.
            Hear(CMD_LC_PloomSmallGame, new MC_Pkt_PloomSmallGame
            {
                byCellSel = 2,
                byCell = [0, 3, 5, 1, 2, 2, 1],
                iBonusMultiple = 5,
                iBonus = 50_000,
            });
            Step(2);
        });
        Scene("OceanWin", static () =>
            Spin([7, 7, 10, 7, 7, 9, 7, 5, 8, 2, 4, 11, 7, 12, 6], win: 1_286_500, jackpot: 0, 4.9f)
        );
        Scene("OceanFreeSpins", static () =>
            Spin([7, 11, 10, 8, 11, 9, 1, 5, 8, 2, 4, 11, 7, 12, 6], win: 0, jackpot: 0, 6.6f, freeSpins: 20)
        );
        Scene("OceanJackpot", static () =>
            Spin([7, 2, 10, 8, 7, 9, 9, 10, 9, 9, 4, 11, 7, 12, 6], win: 0, jackpot: 18_286_500, 6.6f)
        );
    }

    /// <summary>
    /// Page is the number of taps on the right arrow, so 2 shows the third page if the help opens
    /// at its first. Each tap also waits half a second, so that one page turn is over before the
    /// next begins.
    /// </summary>
    private static void ReadHelp<T>(int page)
        where T : SlotHelpWnd, new()
    {
        Play();
        new T().OpenUI(OpenUIStyle.None);
        for (var turned = 0; turned < page; turned++)
            Tap("Right");
    }

    /// <summary>
    /// Sends the whole bag in one command, which is why it carries both the begin and the end flag.
    /// Sum has to match the two entries in the array.
    /// </summary>
    private static void PlayWithCards()
    {
        Play();
        Hear(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = 2,
            Array =
            [
                new() { ItemOnlyID = 1, ItemID = 907, ItemSum = 128 },
                new() { ItemOnlyID = 2, ItemID = 909, ItemSum = 3 },
            ],
        });
        Hear(CMD_LC_PloomMultiple, new MC_Pkt_PloomMultiple { byResult = 1, iMultiple = 5 });
    }

    /// <summary>
    /// Win, jackpot and free spins are passed on as given and not derived from the 15 cells of the
    /// grid, so a changed grid needs matching values. The main window must be registered with the
    /// game logic manager, or Find gives null and OpenUI throws.
    /// </summary>
    private static void Spin(byte[] grid, int win, int jackpot, float seconds, int freeSpins = 0)
    {
        PlayWithCards();
        var slot = (Ploom_Main)GlobalHallUIMgr.Instance.GameLogicMgr.Find(GameKind.GameKind_PloomReels)!;
        slot.OpenUI(OpenUIStyle.None);
        slot.m_BaseWndObject!.At("Bottom/Start").Need<PushButton>().Click();
        Hear(CMD_LC_PloomSpin, new MC_Pkt_PloomSpin
        {
            byResult = 1,
            byGrid = grid,
            iBonusNormal = win,
            iBonusLarge = jackpot,
            iFreeSpin = freeSpins,
            dwGlobelSum = 1_286_499_100,
            iPool = 5_000_000,
        });
        Step(seconds);
    }
}
