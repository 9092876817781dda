/*
 * Checks the card of a player and the bag in the shop window. TestRole plays the hall's part:
 * Receive delivers its messages, and FindSent returns what the client has sent. The card of
 * another player is filled only by the reply to a query, while the player's own needs none. Both
 * tests then read labels and cells from the stage.
 */
using Dorvane.Client.Lobby.NameCards;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Shop;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>
/// Windows that no part of the game opens yet: the card of a player, with buttons for gifts to him, and the window that
/// leads to all shops.
/// </summary>
public sealed class NameCardTests : IDisposable
{
    /// <summary>
    /// No diamonds are given, which the refused firework below depends on.
    /// </summary>
    private readonly TestRole m_Player = new(new()
    {
        dwUserID = 7,
        NickName = "Nemo",
        dwGlobeNum = 5_500,
        CharmArray = [3, 0, 0, 0, 0, 0, 0, 0],
    });

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void A_gift_is_thrown_from_the_card_of_somebody_who_was_looked_up()
    {
        var card = new GlobalNameCards();
        card.ShowNameCardsUI(CardsParentUIType.Other_Head, 8);
        Assert.Equal(8u, m_Player.FindSent<CL_Cmd_QueryUserByUserID>().dwDestUserID);
        m_Player.Receive(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce
        {
            RoleInfo = new() { dwUserID = 8, NickName = "Dory", CharmArray = [2, 0, 1, 0, 0, 0, 0, 0] },
        });
        Assert.Equal(("Dory", "12"), (Text("0"), Text("3")));

        // The firework costs diamonds, and the player has none.
        Press(10);
        Assert.Contains("diamonds", m_Player.Box);
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        Press(8);
        // Slot 8 is the first gift and arrives as CharmIndex 1, so the index that is sent counts
        // from 1.
        var gift = m_Player.FindSent<CL_Cmd_ChangeOtherUserCharm>();
        Assert.Equal((8u, 1, 1u), (gift.dwDestUserID, gift.CharmIndex, gift.ItemSum));
        // The test has made the card itself and never passes it to the manager. That the manager
        // can close it means that showing a card also registers it there.
        GlobalHallUIMgr.Instance.CloseNameCardUI();
        Assert.Null(card.m_BaseWndObject);

        // The player's own card shows the gifts that he has received.
        card.ShowNameCardsUI(CardsParentUIType.Other_Head, 7);
        // The 3 is the first entry of the CharmArray given to the player above.
        Assert.Equal("3", Text("7/1"));
    }

    /// <summary>
    /// A line has 7 cells, and there are at least two lines: 3 things fill up to 14 cells, 15 need
    /// a third line, and 21 fill three lines without adding a fourth.
    /// </summary>
    [Theory]
    [InlineData(3, 14)]
    [InlineData(15, 21)]
    [InlineData(21, 21)]
    public void The_bag_is_always_full_lines(int things, int cells)
    {
        // Begin and end are set together, so this one message is the whole bag. Each thing has its
        // own ItemOnlyID, which keeps equal items in separate cells.
        m_Player.Receive(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = (ushort)things,
            Array =
            [
                .. Enumerable
                    .Range(1, things)
                    .Select(static id => new tagItemInfo
                    {
                        ItemOnlyID = (uint)id,
                        ItemID = 901,
                        ItemSum = 1,
                    }),
            ],
        });
        GlobalHallUIMgr.Instance.ShowShopSysWnd((int)Shop_Type.Shop_Knapsack);
        m_Player.Client.Step(2);
        // Only shown cells count, since the grid may also keep hidden ones.
        Assert.Equal(
            cells,
            m_Player.Client.Stage.Find("Bag/ScrollView/Grid")!.Children.Count(static cell => cell.Shown)
        );
    }

    private string Text(string path) => m_Player.Client.Stage.Find("Name_Card_Dlg")!.At($"3/{path}").Need<Label>().Text;

    private void Press(int slot)
    {
        m_Player.Client.Stage.Find("Name_Card_Dlg")!.At($"3/{slot}").Need<PushButton>().Click();
        m_Player.Client.Step(2);
    }
}
