using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.App;

public class RequestTests
{
    [Fact]
    public void An_answer_has_its_whole_time_once_the_link_is_back()
    {
        using var client = new TestClient().ToLogOn();
        var (request, isLate) = (new Request(), false);
        request.Begin(client.Stage.World, static () => { }, () => isLate = true);

        NetServices.Instance.IsReturning = true;
        client.Step(29, seconds: 1);
        NetServices.Instance.IsReturning = false;
        client.Step((int)Request.Patience - 1, seconds: 1);
        Assert.False(isLate);
        client.Step(3, seconds: 1);
        Assert.True(isLate);
    }
}
