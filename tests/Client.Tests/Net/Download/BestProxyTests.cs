/*
 * Checks that the start of the client gets past its question to the web site, whatever comes back.
 * A scripted web gives the answer, and EnumBestProxyServer runs as a coroutine while the test
 * steps the client. Afterwards the test compares the address, the prefix and two settings.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Net.Download;

public class BestProxyTests
{
    /// <summary>
    /// A switch counts as on for 1 and "1", but not for 2. enableTaijidun adds port 80 to an http
    /// address and leaves https alone. A byte order mark before the JSON does no harm. HTML or a
    /// failed request leaves the address as it was and the prefix empty.
    /// </summary>
    [Theory]
    [InlineData(
        "http://127.0.0.1",
        """{"prefix":"a","enableTaijidun":1,"gameConfig":"eyJndWVzdCI6IjEifQ==","weixinLogon":"1"}""",
        "http://127.0.0.1:80",
        "a",
        true
    )]
    [InlineData("https://127.0.0.1", """{"prefix":"","enableTaijidun":"1"}""", "https://127.0.0.1", "", false)]
    [InlineData(
        "http://127.0.0.1",
        """{"prefix":"b","enableTaijidun":"0","weixinLogon":2}""",
        "http://127.0.0.1",
        "b",
        false
    )]
    [InlineData(
        "http://127.0.0.1",
        "\uFEFF" + """{"prefix":null,"weixinLogon":1,"guest":1,"more":[null]}""",
        "http://127.0.0.1",
        "",
        true
    )]
    [InlineData("http://127.0.0.1", "<html>busy</html>", "http://127.0.0.1", "", false)]
    [InlineData("http://127.0.0.1", null, "http://127.0.0.1", "", false)]
    public async Task The_start_goes_on_whatever_the_web_site_answers(
        string root,
        string? answer,
        string website,
        string prefix,
        bool chatLogOn
    )
    {
        using var client = new TestClient();
        ((ScriptedWeb)client.Host.Web).Answer = _ =>
            answer is null ? WebReply.Failed("refused") : new(System.Text.Encoding.UTF8.GetBytes(answer));
        client.Step();
        ServerSetting.Instance.Website = root;
        RunningClient.Current.StartInnerCoroutine(BestProxy.EnumBestProxyServer());
        // The coroutine advances only when the client is stepped. The limit ends the test if it
        // never completes.
        for (var i = 0; i < 10_000 && !HostNames.Instance.EnumBestProxyCompleted; i++)
        {
            await Task.Delay(1);
            client.Step();
        }

        // Checked first, so that a start that hangs is not mistaken for wrong settings.
        Assert.True(HostNames.Instance.EnumBestProxyCompleted);
        Assert.Equal(website, ServerSetting.Instance.Website);
        Assert.Equal(prefix, HostNames.Instance.BestDomainPrefix);
        Assert.Equal(chatLogOn, ServerSetting.Instance.WeixinLogon);
        // One expected value serves both settings. In the first case "guest" does not stand in the
        // answer itself, so it has to come out of gameConfig.
        Assert.Equal(chatLogOn, ServerSetting.Instance.ReadServerConfig("guest", false));
    }
}
