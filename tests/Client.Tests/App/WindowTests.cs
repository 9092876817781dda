/*
 * Plays through the life of windows, questions and toasts in a logged-on client. Time passes only
 * when a test steps the player, so checks can be placed just before or after the end of an
 * animation or a toast. Besides what is visible, the tests watch the window stack, since a window
 * that is gone but still on it would leave HasTopWnd true.
 */
using System.Runtime.CompilerServices;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.App;

public class WindowTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_window_reopened_while_it_closes_stays_open_and_the_old_one_goes()
    {
        var calls = new List<string>();
        var window = new LoadingUIWithBg();
        window.OpenUI(OpenUIStyle.ScaleFade);
        // Kept because reopening gives the window a new object, and the old one must be the one
        // that goes.
        var first = window.m_BaseWndObject!;
        window.CloseUI(() => calls.Add("closed"), CloseUIStyle.ScaleFade);
        m_Client.Player.Step(0.1f);
        Assert.True(window.IsShow());

        // Reopening ends the running close at once: its callback is called here, before any time
        // passes, and must not be called again when the animation would have ended.
        window.OpenUI(OpenUIStyle.None);
        Assert.Equal(["closed"], calls);
        m_Client.Player.Step(1);
        Assert.True(first.Gone);
        Assert.True(window.IsShow());
        Assert.Equal(["closed"], calls);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_closed_window_is_forgotten_though_nothing_it_listened_for_ever_happens(bool opensOnNews)
    {
        var windows = new List<WeakReference>();
        // News is told by type, so only the string below reaches this listener. It opens a window
        // while news is being told, which is the harder case for forgetting listeners.
        News.Instance.Hear<string>(_ => windows.Add(Listen()));
        // Two windows are opened but only the first is checked, so a reference that lasts until
        // the next window comes is allowed.
        for (var i = 0; i < 2; i++)
            if (opensOnNews)
                News.Instance.Tell("A table has a seat.");
            else
                windows.Add(Listen());
        GC.Collect();
        Assert.False(windows[0].IsAlive);

        // In a method of its own, so that no local variable of the test keeps the window alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Listen()
        {
            var window = new Node("Window", m_Client.Stage.Windows);
            // The window is passed as the owner of the listener. Dropping it must be enough to
            // release both, as the news itself never comes.
            News.Instance.Hear<WindowTests>(window, _ => Assert.Fail("Nobody tells it."));
            window.Drop();
            return new(window);
        }
    }

    [Fact]
    public void A_question_runs_only_the_answer_given_and_an_answer_may_ask_again()
    {
        var answers = new List<string>();
        var question = new DialogParams
        {
            Mode = ConfirmDialogType.ConfirmAndCancel,
            Message = "Sure?",
            OnClickConfirm = _ =>
            {
                answers.Add("yes");
                // This opens the same window from within its own answer, so closing the first
                // question must not take the second one with it.
                Windows.ShowConfirmMessgeWnd(
                    new() { Message = "Really?", OnClickOkSingle = _ => answers.Add("really") }
                );
            },
            OnClickCancel = _ => answers.Add("no"),
        };
        Windows.ShowConfirmMessgeWnd(question);
        // The close button is no answer: neither of the two callbacks may run. The same question
        // is then shown again.
        m_Client.Player.Tap("ConfirmMessageWnd/CloseBtn");
        Assert.Empty(answers);

        Windows.ShowConfirmMessgeWnd(question);
        m_Client.Player.Tap("ConfirmMessageWnd/BtnOk");
        m_Client.Player.Tap("ConfirmMessageWnd/BtnOkSingle");
        Assert.Equal(["yes", "really"], answers);
        Assert.DoesNotContain(m_Client.Stage.Windows.All<Engine.Widgets.Label>(), label => label.Text == "Really?");
    }

    [Fact]
    public void A_toast_lasts_as_long_as_its_newest_text_and_always_leaves_the_stack()
    {
        // Marks the greetings of the lobby as shown, so that none of them opens.
        Windows.CheckopenuI = 9;
        LogicManager.Instance.Forward(null);
        m_Client.StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        Windows.ShowSystemTipsUI("holds the cannon", 2, false);
        Assert.True(WndManager.Instance.HasTopWnd);
        m_Client.Player.Step(1.5f);

        // The first toast would have ended after 2 seconds. The new text starts its own second at
        // 1.5, so it is still there at 2.4 and gone at 2.6. It doesn't hold the cannon itself, yet
        // the stack entry of the first toast has to go with it.
        Windows.ShowSystemTipsUI("does not", 1, true);
        m_Client.Player.Step(0.9f);
        Assert.Equal(["does not"], m_Client.Player.Texts("SystemTips_Dlg"));
        m_Client.Player.Step(0.2f);
        Assert.False(WndManager.Instance.HasTopWnd);
    }

    [Fact]
    public void A_toast_without_time_does_not_stay_for_ever()
    {
        Windows.ShowSystemTipsUI("gone", 0, true);
        m_Client.Player.Step(0.1f);
        Assert.DoesNotContain(m_Client.Stage.Windows.All<Engine.Widgets.Label>(), label => label.Text == "gone");
    }

    [Fact]
    public void Toasts_in_a_row_wait_for_each_other()
    {
        Windows.ShowSystemTipsUIOneByOne("first", 1, true);
        Windows.ShowSystemTipsUIOneByOne("second", 1, true);
        Windows.ShowSystemTipsUIOneByOne("third", 1, true);
        foreach (var text in new[] { "first", "second", "third" })
        {
            // Looks at the middle of each toast's second, at 0.5, 1.5 and 2.5, away from the
            // moments when one replaces the next.
            m_Client.Player.Step(0.5f);
            Assert.Equal([text], m_Client.Player.Texts("SystemTips_Dlg"));
            m_Client.Player.Step(0.5f);
        }
    }

    [Fact]
    public void The_shop_overlay_stands_once_on_the_stack_and_its_own_button_takes_it_off()
    {
        // Shown twice but tapped away once: a second entry on the stack would still be there
        // afterwards.
        Windows.ShowShopLoading();
        Windows.ShowShopLoading();
        m_Client.Player.Tap("ShopLoading/2");
        Assert.False(WndManager.Instance.HasTopWnd);
    }
}
