/*
 * Publishes ranking files on a local download server and checks when the client requests them,
 * what it reads and what it keeps. Requests are answered with the text in m_File, and m_Asked
 * notes their paths. Downloads move on only while Until steps the client and the FTP client, so a
 * test starts a load and then waits for its effect.
 */
using System.Diagnostics;
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests.Net;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Client.Tests.Player;

/// <summary>The published rankings, which the client downloads from a real server.</summary>
public sealed class DailyRanksTests : IDisposable
{
    private readonly NetHost m_Host = new();
    private readonly RunningClient m_Client;
    private readonly DownloadServer m_Server;
    private readonly List<string> m_Asked = [];
    /// <summary>
    /// Served for whatever path is asked, so tests swap it between requests. Null stands for a file
    /// that isn't there.
    /// </summary>
    private string? m_File =
        """<FishRanks><FishRook TypeID="2"><Info Index="1" FaceID="3" UserID="9" Gender="1" Name="Dory" TitleID="0" VipLevel="2" Param="999"/><Other/></FishRook></FishRanks>""";

    public DailyRanksTests()
    {
        m_Client = new(m_Host);
        RuntimeInfo.Instance.GlobalInit();
        m_Server = new(m_Host, "none")
        {
            Published = path =>
            {
                m_Asked.Add(path);
                return Task.FromResult(m_File is null ? null : Encoding.UTF8.GetBytes(m_File));
            },
        };
        ServerSetting.Instance.SetRunFTP("ftp://127.0.0.1/fishpublish");
        // An hour between updates keeps a second request from coming within a test. The first test
        // sets it to 0 when it wants new downloads.
        FishConfig.Instance.m_FishUpdate.ClientRankUpdateIntervalMin = 60;
        FTPClient.Instance.RunFtpPort = m_Server.Port;
        FTPClient.Instance.Finished = DownloadHandler.Instance.Handle;
        FTPClient.Instance.GlobalInit();
    }

    public void Dispose()
    {
        // The client goes first, so it doesn't lose its server while it still runs.
        m_Client.Dispose();
        m_Server.Dispose();
    }

    [Fact]
    public async Task Ranks_come_once_a_while_and_stay_until_newer_ones_are_whole()
    {
        var day = GameDay.Now.Date;
        var shown = new List<string>();
        // The callback runs once at the start, with no ranks yet, and again when the file has been
        // read. This explains the empty string before Dory.
        HallRanks.Instance.Follow(m_Client.Stage.World, () =>
            shown.Add(string.Join(' ', HallRanks.Instance[(byte)RankType.Gold_Rank].Select(place => place.NickName)))
        );
        // False means that there are no ranks to show yet, not that the load failed: the download
        // is now on its way.
        Assert.False(HallRanks.Instance.Load());
        Assert.True(HallRanks.Instance.IsComing);
        await Until(() => shown.Count == 2);
        Assert.False(HallRanks.Instance.IsComing);
        Assert.Equal(["", "Dory"], shown);
        Assert.Equal([$"xml/rank_{day.Year}_{day.Month}_{day.Day}.xml"], m_Asked);

        // With no pause between updates, the client keeps asking while Until steps it, so each
        // damaged file below gets fetched.
        FishConfig.Instance.m_FishUpdate.ClientRankUpdateIntervalMin = 0;
        // The first file lacks most attributes of its row, the second has a list without a type,
        // and the third has a different root.
        string[] damagedFiles =
        [
            """<FishRanks><FishRook TypeID="2"><Info Index="1"/></FishRook></FishRanks>""",
            "<FishRanks><FishRook/></FishRanks>",
            "<PloomRanks/>",
        ];
        foreach (var damaged in damagedFiles)
        {
            m_File = damaged;
            // The previous file may still be downloading, so only the second change is certain to come from this one.
            var before = shown.Count;
            await Until(() => shown.Count >= before + 2);
            // A damaged file must not replace the last whole one, so Dory is still shown.
            Assert.Equal("Dory", shown[^1]);
        }
    }

    /// <summary>If a file has two lists of the same type, some games need both, and others only the second.</summary>
    [Theory, InlineData(true, "Dory Nemo"), InlineData(false, "Nemo")]
    public async Task Two_lists_of_a_type_join_or_the_second_one_counts(bool joins, string names)
    {
        m_File =
            """<FishRanks><FishRook TypeID="2"><Info Name="Dory"/></FishRook><FishRook TypeID="2"><Info Name="Nemo"/></FishRook></FishRanks>""";
        var ranks = new DailyRanks<string>(
            "Rank",
            "FishRanks/FishRook/Info",
            static row => row.Text("Name"),
            joins: joins
        );
        ranks.Load();
        await Until(() => ranks[2].Count > 0);
        Assert.Equal(names, string.Join(' ', ranks[2]));
    }

    [Fact]
    public async Task A_run_is_measured_by_a_file_that_comes_meanwhile_and_not_by_itself()
    {
        var room = RoleSkellan.Instance;
        // Looks at the standings while there is no file, so the test would fail if this early,
        // empty state were kept.
        Assert.Empty(room.Standings.Rows);
        m_File =
            """<SkellanRanks><SkellanRank TotalReward="0"><Rank Index="0" UserID="9" Name="Dory" Distance="900"/></SkellanRank></SkellanRanks>""";
        room.Ranks.Load();
        await Until(() => room.Ranks[0].Count > 0);
        room.OnGameOver(50);
        // The gap is 900 - 50 = 850, measured against Dory. If the run just recorded by OnGameOver
        // counted as a rival, the gap would be 0.
        var result = room.Standings.Judge(50, 0);
        Assert.Equal(("SkellanResutTips2", 850), (result.Hint, result.Gap));
    }

    [Fact]
    public async Task A_final_list_is_fetched_once_for_good_and_a_missing_one_again()
    {
        var found = new List<string?>();
        void Fetch() =>
            PublishedLists.Instance.Fetch("Month_1.xml", list => found.Add(list?.Name.LocalName), isFinal: true);
        var file = m_File;
        m_File = null;
        // The second call comes while the first is still under way. Together they give only one
        // answer, the null at the start of the expected list.
        Fetch();
        Fetch();
        await Until(() => found.Count == 1);
        m_File = file;
        // A missing file isn't remembered as final, so this call asks the server again and now
        // gets the list.
        Fetch();
        await Until(() => found.Count == 2);
        var asked = m_Asked.Count;
        // No step follows this call, so its answer must come at once from the kept copy, and the
        // number of requests stays the same.
        Fetch();
        Assert.Equal([null, "FishRanks", "FishRanks"], found);
        Assert.Equal(asked, m_Asked.Count);
    }

    /// <summary>
    /// Steps both clients by 0.02 seconds of their own time per round, with a short real pause for
    /// the server. After 20 real seconds it fails and shows the last log lines.
    /// </summary>
    private async Task Until(Func<bool> happened)
    {
        m_Client.Enter();
        for (var since = Stopwatch.StartNew(); !happened(); await Task.Delay(1))
        {
            Assert.True(since.ElapsedMilliseconds < 20_000, string.Join('\n', m_Host.Lines.TakeLast(9)));
            m_Client.Stage.Step(0.02f);
            FTPClient.Instance.Update(0.02f);
        }
    }
}
