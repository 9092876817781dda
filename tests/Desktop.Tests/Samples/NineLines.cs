/*
 * Draws the windows of the nine-line slot game without a server. Windows that open by themselves
 * only need a logged-on player, while the ranking also gets a page of ten rows through the message
 * handler. The two spin scenes press the real start button, supply the result and then let time
 * run to the moment of the picture.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class NineLines : Sample
{
    public NineLines()
    {
        Prepare<UI_Trov_Main>(static _ => Play());
        Prepare<UI_Trov_Bet>(static _ => Play());
        Prepare<UI_Trov_BonusGamex>(static _ => Play());
        Fill<UI_Trov_Rank>(static _ =>
        {
            var page = new tagTrovRankingListPage
            {
                MaxRowNumber = 10,
                Items = [.. Enumerable.Range(1, 10).Select(static place => Win((byte)place))],
            };
            page.SetCmdType(NetCmdType.CMD_LC_Trov_GetRankingList);
            PlayerRole.Instance.m_NetMsgHandle.Handle(new() { cmd = page, tick = Utility.GetTickCount() });
        });
        Scene("NineLinesOnePicture", static () =>
            Spin([6, 7, 8, 7, 8, 0, 6, 7, 7, 7, 6, 8, 8, 6, 7], win: 126_900, 2.9f, isOnePicture: true)
        );
        Scene("NineLinesWin", static () => Spin([3, 5, 8, 7, 2, 4, 4, 0, 4, 4, 6, 2, 5, 6, 7], win: 1_286_000, 6.6f));
    }

    /// <summary>
    /// The grid has 15 cells. The win is not worked out from it, so change both together. The
    /// seconds choose which moment of the animation is drawn.
    /// </summary>
    private static void Spin(byte[] grid, int win, float seconds, bool isOnePicture = false)
    {
        Play();
        var slot = (UI_Trov_Main)GlobalHallUIMgr.Instance.GameLogicMgr.Find(GameKind.GameKind_TrovLegend)!;
        slot.OpenUI(OpenUIStyle.None);
        slot.m_BaseWndObject!.At("Bottom/Start").Need<PushButton>().Click();
        // The result is told straight to the listeners, and only after the click has started the
        // spin.
        News.Instance.Tell(new LC_Trov_Cmd_Line
        {
            TypeImgID = grid,
            WinScore = win,
            IsQuanPan = isOnePicture,
            Result = 2,
            UserScore = 1_286_499_100,
        });
        Step(seconds);
    }

    /// <summary>
    /// Place must be at least 1, as it is a divisor. The divisions drop the remainder: place 3 gets
    /// a rate of 66,666 and a bonus of 666,666,666. Place 1 gets 2,000,000,000, which still fits an
    /// int.
    /// </summary>
    private static Trov_RankInfo Win(byte place) =>
        new()
        {
            SequenceNumber = place,
            szNickName = "深海里的超级大猎人王子殿下",
            SingleLineBet = 10_000,
            AwardType = place,
            ImageType = 3,
            Rate = 200_000 / place,
            Bonus = 2_000_000_000 / place,
            TimeStamp = 780_000_000,
        };
}
