/*
 * Tests two local servers with real connections: the web site that a starting client asks for
 * settings and notices, and the server that collects error reports. The first is asked directly
 * with an HttpClient, the second through a running client's ReportException.
 */
using System.Net;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Tests.Net;
using Dorvane.LocalHall.Reports;
using Dorvane.LocalHall.Web;

namespace Dorvane.Client.Tests.Resources;

public class LocalServerTests
{
    [Fact]
    public async Task The_web_site_answers_what_a_start_asks_for_and_nothing_else()
    {
        using var hall = new LocalHall.Hall(new NetHost());
        using var site = new WebSite(hall);
        using var web = new HttpClient { BaseAddress = new($"http://127.0.0.1:{site.Port}") };
        // Compared as plain text, so even the order of the properties matters.
        Assert.Equal(
            """{"prefix":"","enableTaijidun":"0","weixinLogon":"0","guest":"1","ShowMatchGuide":"1","exchangeEntity":"1","h5games":"1","minigamesSort":"4,0,8,1,2,7,5"}""",
            await web.GetStringAsync("/api/normal/bestproxy?channelID=3")
        );
        Assert.Equal("""{"data":[]}""", await web.GetStringAsync("/api/notice/pushnews"));
        Assert.Equal("[]", await web.GetStringAsync("/api/notice/maintian"));
        Assert.Equal("127.0.0.1", await web.GetStringAsync("/api/normal/getip"));
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync("/api/unknown")).StatusCode);
    }

    [Fact]
    public async Task A_failure_reaches_the_makers_once()
    {
        using var makers = new ReportServer(new NetHost());
        using var client = new RunningClient(new NetHost());
        ReportException.Instance.GlobalInit();
        // Added before the address is set below, so the client has to keep the reports until it
        // knows where to send them.
        foreach (var text in new[] { "雪 broke", "雪 broke", "and again" })
            ReportException.Instance.AddException(text);
        ServerSetting.Instance.ReporterIP = "127.0.0.1";
        ServerSetting.Instance.ReporterPort = makers.Port;

        for (var i = 0; i < 10_000 && makers.Reports.Count < 2; i++)
            await Task.Delay(1);
        // What follows the first '>' is the text itself. The repeated failure arrives once, and
        // the character outside the report's encoding becomes a question mark.
        Assert.Equal(["? broke", "and again"], makers.Reports.Select(report => report[(report.IndexOf('>') + 1)..]));
    }
}
