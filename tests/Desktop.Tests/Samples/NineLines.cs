using Dorvane.Client.Config;
using Dorvane.Client.Core;
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Windows;
using Dorvane.Engine.Headless;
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
            var page = new tagTrovRankingListPage { MaxRowNumber = 10, Items = [.. Enumerable.Range(1, 10).Select(static place => Win((byte)place))] };
            page.SetCmdType(NetCmdType.CMD_LC_Trov_GetRankingList);
            PlayerRole.Instance.m_NetMsgHandle.Handle(new() { cmd = page, tick = Utility.GetTickCount() });
        });
        Scene("NineLinesOnePicture", static () =>
        {
            Play();
            var slot = (UI_Trov_Main)GlobalHallUIMgr.Instance.GameLogicMgr.Find(GameKind.GameKind_TrovLegend)!;
            slot.OpenUI(OpenUIStyle.None);
            slot.m_BaseWndObject!.At("Bottom/Start").Need<PushButton>().Click();
            News.Instance.Tell(new LC_Trov_Cmd_Line { UserScore = 1_286_499_100, WinScore = 126_900, TypeImgID = [6, 7, 8, 7, 8, 0, 6, 7, 7, 7, 6, 8, 8, 6, 7], IsQuanPan = true, Result = 2 });
            Step(2.9f);
        });
    }

    private static Trov_RankInfo Win(byte place) => new()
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
