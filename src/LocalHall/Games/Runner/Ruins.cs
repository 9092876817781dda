using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Games.Runner.ESkellanGameOverResult;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Runner;

/// <summary>
/// The hall's side of the runner game: takes the fee, rejects distances that nobody can reach, and shares the day's
/// pool among the best.
/// </summary>
internal sealed class Ruins : Feature
{
    /// <summary>Seconds by which the clocks of hall and client may differ.</summary>
    private const int SlackSeconds = 2;

    /// <summary>After this time the game has become too fast for anybody.</summary>
    private const int LongestRunSeconds = 600;

    /// <summary>
    /// After this time the hall forgets a start. It is much longer than any run, since a machine may sleep in the
    /// middle of one.
    /// </summary>
    private const int LapseSeconds = 3600;

    private readonly LastAnswers m_Answers;

    public Ruins(Hall hall)
        : base(hall)
    {
        m_Answers = new(hall);
        OnPlayer<CM_Pkt_SkellanRoleJoinTable>(CMD_CM_SkellanRoleJoinTable, (player, _) => Join(player));
        OnPlayer<CM_Pkt_SkellanRoleLeaveTable>(CMD_CM_SkellanRoleLeaveTable, static (_, _) => { });
        OnPlayer<CM_Pkt_SkellanGameStart>(CMD_CM_SkellanGameStart, OnStart);
        OnPlayer<CM_Pkt_SkellanGameOver>(CMD_CM_SkellanGameOver, OnFinish);
        OnFile("xml/rankskellan_", _ => Today.Write(hall));
        Every(TimeSpan.FromSeconds(1), ChangeDayInTime);
    }

    private tagSkellanConfig Config => Hall.Config.m_Skellan;

    /// <summary>The current day's ranking. On a new day, first gives the last day's prizes.</summary>
    private RunRanks Today
    {
        get
        {
            var ranks = State<RunRanks>();
            if (ranks.Day != Hall.Day)
                ChangeDay(ranks);
            // While a test makes players lucky, they have the ranking to themselves: removes the runs of the bots,
            // which have no account.
            if (Hall.Rooms.Switches.IsLucky)
                ranks.Runs.RemoveAll(run => Hall.Accounts.Find(run.Player) is null);
            return ranks;
        }
    }

    /// <summary>Gives the prizes as soon as the day is over, even if nobody plays: reading Today does so.</summary>
    private void ChangeDayInTime() => _ = Today;

    private void Join(Player player)
    {
        const byte granted = 1;
        var reply = new MC_Pkt_SkellanRoleJoinTable { dwUserID = player.ID, byResult = granted, iPool = Today.Pool };
        player.Send(CMD_MC_SkellanRoleJoinTable, reply);
    }

    private void ChangeDay(RunRanks ranks)
    {
        // The machine's clock may be set back and forth. RunDay remembers which days have begun and ended, so that each
        // does so only once.
        var days = State<Daily<RunDay>>();
        var last = days.On(ranks.Day);
        if (!last.HasEnded)
            GivePrizes(ranks);
        last.HasEnded = true;
        var today = days.On(Hall.Day);
        ranks.Begin(Hall, isNew: !today.HasBegun);
        today.HasBegun = true;
    }

    /// <summary>
    /// Takes the fee and starts a run. A player who can't pay gets no reply: his client checks his gold before it asks.
    /// </summary>
    private void OnStart(Player player, CM_Pkt_SkellanGameStart cmd)
    {
        if (!player.Take(Goods.Gold, Config.TableFee))
            return;
        Today.Pool += Config.TableFee;
        var start = player.State<RunStart>();
        start.Seed = Hall.Chance.Next();
        start.Time = Hall.Now;
        m_Answers.Send(
            player,
            CMD_MC_SkellanGameStart,
            new MC_Pkt_SkellanGameStart
            {
                dwUserID = player.ID,
                nRandSeed = start.Seed,
                nTimestamp = start.Time,
            }
        );
    }

    private void OnFinish(Player player, CM_Pkt_SkellanGameOver run)
    {
        var start = player.State<RunStart>();
        var result = CheckRun(player, start, run);
        // Each start allows one report, even if it is rejected.
        start.Time = 0;
        var place = 0; // for a rejected run
        if (result == SkellanGameOverResult_OK)
        {
            var entry = new Run(player.ID, player.Role.NickName, run.nDistance, Hall.Now);
            place = Today.Add(entry);
        }
        m_Answers.Send(
            player,
            CMD_MC_SkellanGameOver,
            new MC_Pkt_SkellanGameOver
            {
                dwUserID = player.ID,
                nRank = place,
                byResult = (byte)result,
            }
        );
    }

    private ESkellanGameOverResult CheckRun(Player player, RunStart start, CM_Pkt_SkellanGameOver run)
    {
        // Without a start, start.Time is 0, which is too long ago.
        if (Hall.Now > start.Time + LapseSeconds)
            return SkellanGameOverResult_Wrong_Timestamp;

        // nTimestamp is when the run ended: the time of its start, plus the seconds that the client has measured since
        // it received the start. So it can't be in the future.
        if (run.nTimestamp < start.Time || run.nTimestamp > Hall.Now + SlackSeconds)
            return SkellanGameOverResult_Wrong_Timestamp;
        // The distance must be possible within that time.
        var seconds = Math.Min(run.nTimestamp - start.Time, LongestRunSeconds);
        var longestDistance = Config.GetDistance(seconds + SlackSeconds);
        if (run.nDistance < 0 || run.nDistance > longestDistance)
            return SkellanGameOverResult_Wrong_Timestamp;

        var time = run.nTimestamp.ToString(CultureInfo.InvariantCulture);
        var token = RoleSkellan.MakeToken(player.ID, start.Seed, run.nDistance, time);
        return run.szToken == token ? SkellanGameOverResult_OK : SkellanGameOverResult_Wrong_Token;
    }

    private void GivePrizes(RunRanks ranks)
    {
        var pool = ranks.Pool;
        foreach (var (index, run) in ranks.Runs.Index())
        {
            var place = index + 1;
            var prize = SkellanPrize.Of(Hall.Config, place, (uint)run.Distance, pool);
            if (prize is null)
                continue;
            var coins = prize.Coins ?? 0;
            // What a bot wins leaves the pool, too.
            ranks.Pool -= coins;
            if (Hall.Accounts.Find(run.Player) is { } player)
                SendPrize(player, run, place, coins);
        }
    }

    /// <param name="coins">The player's share of the pool; 0 for none.</param>
    private void SendPrize(Player player, Run run, int place, long coins)
    {
        var mailBox = Hall.Get<MailBox>();
        var distance = Utility.NumberToStr(run.Distance);
        var reward = Config.Reward[(byte)place].RewardID;
        mailBox.SendReward(
            player,
            $"Penguin Run: you ran {distance} m yesterday. That was place {place}!",
            $"企鹅酷跑：昨天你跑了{distance}米，排第{place}名！",
            reward
        );
        if (coins <= 0)
            return;

        var gold = (uint)Math.Min(coins, uint.MaxValue);
        mailBox.Send(
            player,
            "Penguin Run: this is your share of yesterday's pool.",
            "企鹅酷跑：这是你分到的昨日奖池。",
            Goods.Gold,
            gold
        );
    }

    private sealed class RunDay
    {
        public bool HasBegun { get; set; }

        public bool HasEnded { get; set; }
    }
}
