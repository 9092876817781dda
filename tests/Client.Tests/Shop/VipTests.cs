/*
 * Checks the window for VIP levels, the announcement of a new level and the window of a pack that
 * is sold once. The tests set the role's state or send the hall's messages, step the headless
 * client and look for nodes on the stage. Windows are found by name, so one must be closed before
 * the next of the same name is examined.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Shop;

/// <summary>The windows for VIP levels, and for the pack that each player can buy once.</summary>
public sealed class VipTests : IDisposable
{
    private readonly TestRole m_Player = new();

    public void Dispose() => m_Player.Dispose();

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, true)]
    [InlineData(12, true, true)]
    public void Arrows_lead_somewhere_or_are_gone_and_each_line_has_its_icon(byte level, bool hasLess, bool hasMore)
    {
        m_Player.Me.SetVipLevel(level);
        GlobalHallUIMgr.Instance.ShowVipWnd();
        m_Player.Client.Step(2);
        Node? In(string path) => m_Player.Client.Stage.Find("VipPrivilege/" + path);
        Assert.Equal((hasLess, hasMore), (In("Less") is not null, In("More") is not null));
        // A line that is shown must have a picture, and a hidden one must have none. This catches
        // a line whose icon is missing as well as one that should have been hidden.
        foreach (var page in In("Pages")!.Children)
            Assert.All(page.Children, static line =>
                Assert.Equal(line.Shown, line.At("Icon").Need<Sprite>().Name.Length > 0)
            );
    }

    [Fact]
    public void A_level_that_was_paid_for_is_announced_with_its_cannons()
    {
        // The player has not paid anything yet, so this rise brings no window.
        Rise(1);
        Assert.Null(m_Player.Client.Stage.Find("TipBox_0"));
        m_Player.Me.SetTotalRechargeSum(100_000);
        Rise(2);
        Assert.Single(m_Player.Client.Player.Find("TipBox_0/Items/Grid").Children, static cell => cell.Shown);
        m_Player.Client.Player.Tap("TipBox_0/OK");
        m_Player.Client.Step(5);
        // The rise from 2 to 4 passes level 3, and the window shows two cannons instead of one. A
        // level that is skipped must not lose its cannon.
        Rise(4);
        Assert.Equal(2, m_Player.Client.Player.Find("TipBox_0/Items/Grid").Children.Count(static cell => cell.Shown));
        m_Player.Client.Player.Tap("TipBox_0/OK");
        m_Player.Client.Step(5);
        // VIP 5 has no cannon of its own.
        Rise(5);
        Assert.Equal("You are VIP 5 now!", m_Player.Tip);
    }

    [Fact]
    public void A_pack_that_is_paid_for_late_is_not_offered_any_more()
    {
        var shop = m_Player.Role.ShopManager;
        shop.RechargeInfoList[9] = new(9, ERechargeType.FirstRecharge, "", "", "", 100, 0, 0, 901, 1, 0);
        GlobalHallUIMgr.Instance.ShowGiftShopUI();
        m_Player.Client.Step(2);
        Assert.NotNull(m_Player.Client.Stage.Find("ShopSysWndUI9"));
        // The pack has a total limit of 1, so this one purchase uses it up. The open window closes
        // when it hears the news.
        shop.RechargeStatisticsList[9] = new(9, 1, 1, SystemTime.Instance.GetSystemDateTime);
        News.Instance.Tell(new OffersChanged());
        m_Player.Client.Step(2);
        Assert.Null(m_Player.Client.Stage.Find("ShopSysWndUI9"));
    }

    /// <summary>
    /// Raises the level as the hall does, with a message, and lets the announcement come in.
    /// Setting the level on the player directly would not test that path.
    /// </summary>
    private void Rise(byte level)
    {
        m_Player.Receive(CMD_LC_ChangeRoleVipLevel, new LC_Cmd_ChangeRoleVipLevel { VipLevel = level });
        m_Player.Client.Step(20);
    }
}
