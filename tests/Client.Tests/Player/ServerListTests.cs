/*
 * Checks, with a clock moved by hand, when a ServerList asks for its pages, drops an unfinished
 * list and at last serves a whole one.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

public class ServerListTests
{
    [Fact]
    public void Half_a_list_is_none_and_is_asked_for_again_only_when_nothing_more_comes()
    {
        using var client = new TestClient();
        var asked = 0;
        var list = new ServerList<int, int>(static entry => entry, () => asked++);
        // An entry that arrives before the first request is dropped, since the reply contains it again.
        list.Add(7);
        Look(seconds: 4);
        Assert.Equal((1, 0), (asked, list.Entries.Count));
        list.Take(FishDataInfo.MsgBegin, [1, 2]);
        // With a page taken at second 4, Get asks for nothing at seconds 4 to 7. Only at 8 or 9
        // does it ask again.
        Look(seconds: 4);
        Assert.Equal(1, asked);
        Look(seconds: 2);
        Assert.Equal(2, asked);

        // A new first page discards the old ones, so 1 and 2 are gone.
        list.Take(FishDataInfo.MsgBegin, [3]);
        Assert.True(list.Take(FishDataInfo.MsgEnd, null));
        Assert.Equal([3], list.Get()!.Keys);
        Look(seconds: 60);
        Assert.Equal(2, asked);

        void Look(int seconds)
        {
            for (var i = 0; i < seconds; i++)
            {
                list.Get();
                client.Host.Time.Step(TimeSpan.FromSeconds(1));
            }
        }
    }
}
