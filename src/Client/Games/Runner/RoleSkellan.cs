using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// The player's state in Penguin Run. The run itself happens on the client; the hall starts each run, checks the
/// distance that the client reports, and keeps the day's ranking.
/// </summary>
public sealed class RoleSkellan : RoleManager
{
    private const string Level = "PXFRD";

    /// <summary>The ranking file that <see cref="m_Standings"/> were built from.</summary>
    private IReadOnlyList<Skellan_Rank_Info>? m_RankFile;
    private SkellanStandings? m_Standings;

    /// <summary>The hall's reply that started the last run.</summary>
    private MC_Pkt_SkellanGameStart m_StartReply = new();

    /// <summary>When the last run started, as a timestamp of <see cref="Clock"/>.</summary>
    private long m_StartTimestamp;

    /// <summary>The report of the last run; null if the hall has answered it.</summary>
    private CM_Pkt_SkellanGameOver? m_UnansweredReport;

    public RoleSkellan()
    {
        Ranks = new(
            "RankSkellan",
            "SkellanRanks/SkellanRank/Rank",
            Skellan_Rank_Info.Read,
            list => IPool = list.I64("TotalReward"),
            joins: true
        );
        On<MC_Pkt_SkellanRoleJoinTable>(CMD_MC_SkellanRoleJoinTable, OnHandleRoleJoinTable);
        On<MC_Pkt_SkellanGameStart>(CMD_MC_SkellanGameStart, OnHandleOnGameStart);
        On<MC_Pkt_SkellanGameOver>(CMD_MC_SkellanGameOver, OnHandleOnGameOver);
    }

    public static RoleSkellan Instance => RunningClient.Current.Get<RoleSkellan>();

    public static tagSkellanConfig Config => FishConfig.Instance.m_Skellan;

    public DailyRanks<Skellan_Rank_Info> Ranks { get; }

    /// <summary>Gold in the pool that the day's best players share.</summary>
    public long IPool { get; private set; }

    public SkellanOldScore OldScore { get; } = new();

    /// <summary>
    /// The day's ranking, including the player's own best run. Built again when a newer ranking file has arrived.
    /// </summary>
    public SkellanStandings Standings
    {
        get
        {
            BuildStandingsIfOutdated();
            return m_Standings;
        }
    }

    private static TimeProvider Clock => RunningClient.Current.Host.Clock;

    public override void OnClear()
    {
        Ranks.Clear();
        m_RankFile = null;
        m_UnansweredReport = null;
    }

    /// <summary>False if the player has too little gold to enter the game. A message tells him so.</summary>
    public static bool MayJoin()
    {
        if (Me.GetGlobel() >= Config.JoinRoomNum)
            return true;
        Raise(new tagBrollaOperationEvent(UserOperateMessage.UOM_Brolla_JoinRoom_Failed_1, [$"{Config.JoinRoomNum}"]));
        return false;
    }

    public bool OnJoinRoom()
    {
        if (!MayJoin())
            return false;
        return Send(CMD_CM_SkellanRoleJoinTable, new CM_Pkt_SkellanRoleJoinTable { dwUserID = Me.GetUserID() });
    }

    /// <summary>
    /// Asks the hall to start a run, which costs gold. If the player can't pay, this opens the shop instead and returns
    /// false.
    /// </summary>
    public bool OnStartGame()
    {
        if (Me.GetGlobel() >= Config.TableFee)
            return Send(CMD_CM_SkellanGameStart, new CM_Pkt_SkellanGameStart { dwUserID = Me.GetUserID() });
        GlobalHallUIMgr.Instance.ShowGiftShopUI();
        return false;
    }

    /// <summary>
    /// Reports the finished run to the hall: its distance, and its end by the hall's clock (the start time that the
    /// hall sent, plus the seconds measured since). The distance counts for the player's best at once, even if he
    /// leaves before the hall has answered.
    /// </summary>
    public void OnGameOver(uint distance)
    {
        var passedSeconds = (long)Clock.GetElapsedTime(m_StartTimestamp).TotalSeconds;
        var endTime = m_StartReply.nTimestamp + passedSeconds;
        // This run is to be compared with the standings before it. If they were built after SaveOldScore, they would
        // already contain it.
        BuildStandingsIfOutdated();
        var endTimeText = endTime.ToString(CultureInfo.InvariantCulture);
        var token = MakeToken(Me.GetUserID(), m_StartReply.nRandSeed, (int)distance, endTimeText);
        m_UnansweredReport = new()
        {
            dwUserID = Me.GetUserID(),
            nDistance = (int)distance,
            nTimestamp = endTime,
            szToken = token,
        };
        SendReport();
        OldScore.SaveOldScore(distance);
    }

    /// <summary>
    /// Sends the report of the last run if the hall hasn't answered it yet. Called again after a reconnect, since the
    /// first one may have been lost with the connection.
    /// </summary>
    public void SendReport()
    {
        if (m_UnansweredReport is { } report)
            Send(CMD_CM_SkellanGameOver, report);
    }

    public void OnLeaveRoom()
    {
        SDKFirebase.Instance.EventLevelEnd(Level);
        Send(CMD_CM_SkellanRoleLeaveTable, new CM_Pkt_SkellanRoleLeaveTable { dwUserID = Me.GetUserID() });
    }

    /// <summary>
    /// Computes the token which proves that a run was played with the seed that the hall sent. The hall computes it too
    /// and compares.
    /// </summary>
    public static string MakeToken(uint userId, int seed, int distance, string timeStamp)
    {
        var random = new LinearRand();
        random.srand(unchecked((uint)seed));
        var lastDraw = 0u;
        var metresPerDraw = seed % ServerAgreement.RunnerTokenModulus + ServerAgreement.RunnerTokenOffset;
        var draws = distance / metresPerDraw + 1;
        for (var i = 0; i < draws; i++)
            lastDraw = random.rand();
        var proof = string.Create(CultureInfo.InvariantCulture, $"{userId}_{lastDraw}_{distance}_{timeStamp}");
        return Utility.GetMd5(proof);
    }

    [MemberNotNull(nameof(m_Standings))]
    private void BuildStandingsIfOutdated()
    {
        if (m_Standings is not null && m_RankFile == Ranks[0])
            return;
        m_RankFile = Ranks[0];
        m_Standings = new(FishConfig.Instance, Me.GetUserID(), m_RankFile);
        m_Standings.Enter(OldScore.oldScore, Me.GetNickName());
    }

    private static void OnHandleRoleJoinTable(MC_Pkt_SkellanRoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart(Level);
        var isLetIn = cmd.dwUserID == Me.GetUserID() && cmd.byResult == 1;
        if (isLetIn)
        {
            News.Instance.Tell(new SkellanJoined());
            return;
        }
        GlobalHallUIMgr.Instance.CloserShopLoading();
        Tell(UserOperateMessage.UOM_Car_JoinRoom_Failed_2);
    }

    private void OnHandleOnGameStart(MC_Pkt_SkellanGameStart cmd)
    {
        if (cmd.dwUserID != Me.GetUserID())
            return;
        // After a reconnect the hall repeats its last reply. The same start again must not reset the run's clock.
        var isRepeated = cmd.nRandSeed == m_StartReply.nRandSeed && cmd.nTimestamp == m_StartReply.nTimestamp;
        if (!isRepeated)
        {
            m_StartReply = cmd;
            m_StartTimestamp = Clock.GetTimestamp();
        }
        News.Instance.Tell(cmd);
    }

    private void OnHandleOnGameOver(MC_Pkt_SkellanGameOver cmd)
    {
        var report = m_UnansweredReport;
        if (cmd.dwUserID != Me.GetUserID() || report is null)
            return;
        m_UnansweredReport = null;
        var result = (ESkellanGameOverResult)cmd.byResult;
        if (result != ESkellanGameOverResult.SkellanGameOverResult_OK)
        {
            OldScore.RestorePreviousBest((uint)report.nDistance);
            // They may contain the rejected run, and are built again when they are next needed.
            m_Standings = null;
        }
        switch (result)
        {
            case ESkellanGameOverResult.SkellanGameOverResult_Wrong_Timestamp:
                GlobalHallUIMgr.Instance.Tip("SkellanGameOverReuslt", 2);
                break;
            case ESkellanGameOverResult.SkellanGameOverResult_Wrong_Token:
                GlobalHallUIMgr.Instance.Tip("SkellanGameOverReuslt2", 2);
                break;
        }
        News.Instance.Tell(cmd);
    }
}
