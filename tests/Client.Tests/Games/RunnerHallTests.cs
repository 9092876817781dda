using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Games.Runner.ESkellanGameOverResult;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests which runs the hall accepts as possible, and what it pays for them.</summary>
public sealed class RunnerHallTests : IDisposable
{
    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Nemo;

    public RunnerHallTests() => m_Nemo = m_Hall.LogOn();

    private tagSkellanConfig Config => m_Hall.Hall.Config.m_Skellan;

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public void A_run_counts_once_and_only_as_far_as_anybody_can_get()
    {
        var gold = m_Nemo.Player.Balances.Gold;
        // The countdown and a run of one minute. In that time the speed rises twice, from 240 to 264 units a second; 20
        // units are a metre.
        Assert.Equal(SkellanGameOverResult_OK, Run(63, 738));
        Assert.Equal(gold - Config.TableFee, m_Nemo.Player.Balances.Gold);
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Report(new(), 10));

        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(20, 300));
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(20, -1));
        // The start may reach the client late. The run still counts, but only for a distance that is possible in the
        // remaining time. A time in the future is refused.
        Assert.Equal(SkellanGameOverResult_OK, Run(63, 250, late: 40));
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(63, 700, late: 40));
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(20, 100, late: -30));
        m_Nemo.Ask<MC_Pkt_SkellanGameStart>(CMD_CM_SkellanGameStart, new CM_Pkt_SkellanGameStart());
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Report(new() { nTimestamp = long.MinValue }, 100));
        Assert.Equal(SkellanGameOverResult_Wrong_Token, Run(63, 100, seed: 1));
    }

    [Fact]
    public void Waiting_longer_than_anybody_can_run_brings_nothing()
    {
        // Only the first ten minutes count. In that time the speed rises in 30 steps.
        Assert.Equal(SkellanGameOverResult_OK, Run(1800, 12_400));
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(1800, 12_600));
        Assert.Equal(SkellanGameOverResult_Wrong_Timestamp, Run(3700, 10));
    }

    [Fact]
    public void Who_comes_back_after_a_lost_link_hears_how_his_run_ended()
    {
        Run(63, 700);
        m_Nemo.HangUp();
        Assert.Equal((byte)SkellanGameOverResult_OK, m_Nemo.Return().Hear<MC_Pkt_SkellanGameOver>().byResult);
    }

    [Theory, InlineData(0), InlineData(12)]
    public void The_days_best_share_its_pool_and_get_their_prizes_by_mail_once_though_the_clock_was_ahead(int days)
    {
        var today = m_Hall.Host.Time.GetUtcNow();
        for (var day = 1; day <= days; day++)
        {
            m_Hall.Host.Time.SetTimeOfDay(today.AddDays(365 + day));
            m_Hall.Step(2);
        }
        m_Hall.Host.Time.SetTimeOfDay(today.AddDays(1));
        m_Hall.Step(2);
        for (var i = 0; i < 3; i++)
            Run(200, 2700 - i);
        var best = Ranks()[0];
        var pool = long.Parse(Of(Ranks()[0].Parent!, "TotalReward"), CultureInfo.InvariantCulture);
        Assert.Equal("0", Of(best, "Index"));
        Assert.Equal(m_Nemo.Player.Role.NickName, Of(best, "Name"));
        Assert.Equal("2700", Of(best, "Distance"));
        Assert.Equal(1, CountOwn());

        m_Nemo.Heard.Clear();
        m_Hall.StepToNextDay();
        var gold = m_Nemo.Player.Balances.Gold;
        foreach (var mail in m_Nemo.Heard.OfType<LC_Cmd_AddSystemMail>().ToList())
            m_Nemo.Ask<LC_Cmd_GetMailItem>(
                CMD_CL_GetMailItem,
                new CL_Cmd_GetMailItem { dwMailID = mail.MailInfo.MailID }
            );
        // The first rank gets 30 % of the pool, and a fixed reward in addition.
        Assert.Equal(gold + pool * 30 / 100 + 200_000, m_Nemo.Player.Balances.Gold);
        Assert.Equal(0, CountOwn());

        m_Nemo.Heard.Clear();
        m_Hall.StepToNextDay();
        Assert.Empty(m_Nemo.Heard.OfType<LC_Cmd_AddSystemMail>());
    }

    private int CountOwn() => Ranks().Count(row => Of(row, "UserID") == $"{m_Nemo.Player.ID}");

    /// <summary>The day's ranking, from the file that clients download.</summary>
    private List<XElement> Ranks()
    {
        byte[] file = [];
        m_Hall.Do(() => file = m_Hall.Hall.Publish("xml/RankSkellan_2024_5_1.xml")!);
        return [.. XElement.Parse(Encoding.UTF8.GetString(file)).Elements("SkellanRank").Elements("Rank")];
    }

    private static string Of(XElement row, string name) => row.Attribute(name)!.Value;

    private ESkellanGameOverResult Run(int seconds, int distance, int late = 0, int seed = 0)
    {
        var start = m_Nemo.Ask<MC_Pkt_SkellanGameStart>(CMD_CM_SkellanGameStart, new CM_Pkt_SkellanGameStart());
        m_Hall.Step(seconds);
        start.nTimestamp += seconds - late;
        start.nRandSeed += seed;
        return Report(start, distance);
    }

    private ESkellanGameOverResult Report(MC_Pkt_SkellanGameStart start, int distance)
    {
        var time = start.nTimestamp;
        var report = new CM_Pkt_SkellanGameOver
        {
            nDistance = distance,
            nTimestamp = time,
            szToken = RoleSkellan.MakeToken(m_Nemo.Player.ID, start.nRandSeed, distance, $"{time}"),
        };
        var answer = m_Nemo.Ask<MC_Pkt_SkellanGameOver>(CMD_CM_SkellanGameOver, report);
        return (ESkellanGameOverResult)answer.byResult;
    }
}
