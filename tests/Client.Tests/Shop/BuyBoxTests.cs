/*
 * Checks how the amount in the purchase box is changed by holding, clicking and typing, and how it
 * is limited by the player's diamonds. Each test starts with 125 diamonds and an open box with an
 * amount of 1, so 12 cards can be paid for and 5 diamonds are left over. Presses and releases go
 * straight to the stage's touches where their timing matters; otherwise the test player taps and
 * types.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Shop;

/// <summary>The box in which the player chooses how many items to buy. Here each card costs ten diamonds.</summary>
public sealed class BuyBoxTests : IDisposable
{
    private const string Box = "ShopSysWndUI1";

    private readonly TestRole m_Player = new(new() { dwUserID = 7, dwCurrencyNum = 125 });

    public BuyBoxTests()
    {
        GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(1, 1, 1, false);
        m_Player.Client.Step(20);
    }

    /// <summary>
    /// Finds the field by its position among the box's children, so a change to their order must be
    /// followed here.
    /// </summary>
    private string Amount => m_Player.Client.Stage.Find(Box)![4].Need<TextField>().Text;

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void Held_plus_counts_up_to_what_can_be_paid_and_letting_go_is_no_click()
    {
        var plus = new InputEvent(InputKind.Press, Stage.PlaceOf(m_Player.Client.Stage.Find(Box + "/Plus")!));
        m_Player.Client.Stage.Touches.Take(plus);
        m_Player.Client.Step(50);
        // A range, since the exact step at which the count rises doesn't matter.
        Assert.InRange(int.Parse(Amount), 5, 6);
        m_Player.Client.Step(100);
        // A release that counted as a click would ask for a thirteenth card, and the box would
        // close, as it does below.
        m_Player.Client.Stage.Touches.Take(plus with { Kind = InputKind.Release });
        m_Player.Client.Step(2);
        Assert.Equal("12", Amount);

        // One more than the player can pay for: the box closes, and a message says that he needs more diamonds.
        foreach (var button in (string[])["Minus", "Plus", "Plus"])
            m_Player.Client.Player.Tap($"{Box}/{button}");
        Assert.Null(m_Player.Client.Stage.Find(Box));
        Assert.Contains("diamonds", m_Player.Box);
    }

    [Fact]
    public void A_click_after_a_frame_that_took_long_counts_once()
    {
        var plus = new InputEvent(InputKind.Press, Stage.PlaceOf(m_Player.Client.Stage.Find(Box + "/Plus")!));
        m_Player.Client.Stage.Touches.Take(plus);
        m_Player.Client.Step(seconds: 2);
        m_Player.Client.Stage.Touches.Take(plus with { Kind = InputKind.Release });
        m_Player.Client.Step(2);
        // Just 1 + 1: the two seconds in one frame must not count as holding the button.
        Assert.Equal("2", Amount);
    }

    [Fact]
    public void The_price_follows_while_an_amount_is_typed_and_what_is_sold_singly_has_none()
    {
        m_Player.Client.Player.Tap(Box + "/Amount");
        m_Player.Client.Player.Type("2");
        // The field still holds its 1, so typing 2 makes 12, and 12 × 10 = 120.
        Assert.Contains("120", m_Player.Client.Player.Texts(Box));

        m_Player.Client.Player.Tap(Box + "/CloseBtn");
        GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(6, 1, 2, false);
        m_Player.Client.Step(20);
        // Null only if both the button and the field are missing.
        Assert.Null(m_Player.Client.Stage.Find(Box + "/Plus") ?? m_Player.Client.Stage.Find(Box + "/Amount"));
        m_Player.Client.Player.Tap(Box + "/Ok");
        Assert.Equal(1u, m_Player.Sent<CL_Cmd_ShopItem>().ItemSum);
    }

    /// <summary>
    /// Zero is raised to 1. For 99, OK buys nothing and says what is lacking, while Minus goes down
    /// to the 12 that can be paid, not to 98.
    /// </summary>
    [Theory]
    [InlineData("5", "Ok", 5u)]
    [InlineData("0", "Ok", 1u)]
    [InlineData("99", "Ok", null)]
    [InlineData("99", "Minus", 12u)]
    public void A_typed_amount_counts_as_far_as_it_can_be_paid_and_OK_says_what_lacks(
        string typed,
        string next,
        uint? bought
    )
    {
        var player = m_Player.Client.Player;
        player.Tap(Box + "/Amount");
        // Removes the initial 1, or else a typed 5 would read 15.
        player.Press(Key.Backspace);
        player.Type(typed);
        player.Tap($"{Box}/{next}");
        m_Player.Client.Step(2);
        // Minus only changes the amount, so the purchase still has to be confirmed.
        if (next != "Ok")
            player.Tap(Box + "/Ok");
        if (bought is null)
            Assert.Contains("diamonds", m_Player.Box);
        else
            Assert.Equal(bought, m_Player.Sent<CL_Cmd_ShopItem>().ItemSum);
    }
}
