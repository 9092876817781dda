/*
 * Checks how long the client waits for a server's answer, both with a bare Request and with a
 * button that awaits one. No answer comes in either test; time passes in steps of one second.
 */
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.App;

public class RequestTests
{
    [Fact]
    public void An_answer_has_its_whole_time_once_the_link_is_back()
    {
        using var client = new TestClient().ToLogOn();
        var request = new Request();
        var isLate = false;
        request.Begin(client.Stage.World, static () => { }, () => isLate = true);

        NetServices.Instance.IsReturning = true;
        // These 29 seconds don't count, as the link is still returning. Afterwards Patience - 1
        // seconds are not yet too late, and three more are.
        client.Step(29, seconds: 1);
        NetServices.Instance.IsReturning = false;
        client.Step((int)Request.Patience - 1, seconds: 1);
        Assert.False(isLate);
        client.Step(3, seconds: 1);
        Assert.True(isLate);
    }

    [Fact]
    public void A_button_whose_answer_is_lost_can_be_pressed_again()
    {
        using var client = new TestClient().ToLogOn();
        var button = new Node("Collect", client.Stage.Windows).Add(new PushButton());
        var asked = 0;
        button.Clicked += () =>
        {
            asked++;
            button.Await<LC_Cmd_GetMailItem>();
        };
        for (var second = 0; second < 2 * Request.Patience; second++)
        {
            button.Click();
            client.Step(seconds: 1);
        }
        // Clicks while the button waits are ignored. In twice the patience, only the first click
        // and one after the wait ran out get through.
        Assert.Equal(2, asked);
    }
}
