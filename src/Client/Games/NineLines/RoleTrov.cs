using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// Sends the player's requests in the nine-line slot to the hall, which decides everything, and passes the hall's
/// replies on to the windows.
/// </summary>
public sealed class RoleTrov : RoleManager
{
    /// <summary>The hall's error code for a player with too little gold.</summary>
    private const byte NoGold = 2;

    /// <summary>The GameStep of a win on the bonus wheel.</summary>
    private const byte WheelStep = 2;

    private readonly NewAnswers m_Answers = new();
    private readonly List<Trov_RankInfo> m_Ranks = [];

    /// <summary>When the ranks were last requested, in seconds since 1970; 0 to request them again at once.</summary>
    private uint m_RanksRequestedAt;

    public RoleTrov()
    {
        On<LC_TrovGameFeedback>(CMD_LC_TrovRoleJoinTable, OnHandleJoinRoom);
        On<LC_Trov_Cmd_Line>(CMD_LC_TrovTypeScroll, m_Answers.TellIfNew);
        On<LC_Trov_Cmd_Line_Flaut>(CMD_LC_TrovTypeScrollFailed, OnSpinRefused);
        On<LC_Trov_Cmd_BiBeiRelult>(CMD_LC_TrovGetBiBeiResult, OnDiceThrown);
        On<LC_Trov_Cmd_Varnok>(CMD_LC_TrovStartVarnok, OnHandleStartBonusGamex);
        On<LC_Trov_GetScoreMessage>(CMD_LC_Trov_GetScoreMessage, OnHanldeTrov_Cmd_GetScoreMessage);
        On<tagTrovRankingListPage>(CMD_LC_Trov_GetRankingList, OnHandleGetRankInfo);
        On<LC_Trov_Cmd_Line_Flaut>(CMD_LC_Trov_GetRankingListFailed, OnRanksRefused);
    }

    public static RoleTrov Instance => RunningClient.Current.Get<RoleTrov>();

    public static tagTrovConfig Config => FishConfig.Instance.m_TrovConfig;

    /// <summary>
    /// Number of rounds left on the bonus wheel after the current one. A round lasts until the light stops at the exit.
    /// </summary>
    public int PlayNumber { get; set; }

    /// <summary>The day's highest wins, best first.</summary>
    public IReadOnlyList<Trov_RankInfo> Rank_List => m_Ranks;

    /// <summary>Seconds for which a list of the highest wins counts as recent.</summary>
    private static uint RankInterval => FishConfig.Instance.m_FishUpdate.ClientRankUpdateIntervalMin;

    /// <summary>Display name of an award; null if there is no award with this number.</summary>
    public static string? NameOf(byte award) =>
        award < (byte)Trov_Award.End ? StringTable.Instance.GetString($"Trov_Award_{award}") : null;

    public static string PictureOf(Trov_CardType symbol) => $"Lacquer/{Config.Trov_Card_Dic[(int)symbol].BonusGamex}";

    public override void OnClear()
    {
        m_Ranks.Clear();
        m_RanksRequestedAt = 0;
    }

    /// <summary>False if the player has too little gold; a message has told him so.</summary>
    public static bool MayJoin()
    {
        if (Me.GetGlobel() >= Config.JoinRoomNum)
            return true;
        TellNeededGold();
        return false;
    }

    public bool OnJoinRoom()
    {
        if (!MayJoin())
            return false;
        return Send(CMD_CL_TrovRoleJoinTable, new CL_TrovRoleJoinTable());
    }

    public void OnLeaveCarTable()
    {
        SDKFirebase.Instance.EventLevelEnd("Trov");
        Send(CMD_CL_TrovRoleLeaveTable, new CL_TrovRoleLeaveTable());
    }

    /// <param name="bet">Gold per line. All lines are played.</param>
    public void OnSendStartTrovTypeScroll(uint bet)
    {
        var spin = new CL_Trov_Cmd_Line
        {
            dwUserID = Me.GetUserID(),
            LineRecord = (byte)NineLine.Count,
            CellSocre = (int)bet,
        };
        Send(CMD_CL_TrovTypeScroll, spin);
    }

    public void Trov_BiBei_Start(BetType bet)
    {
        var doubleUp = new CL_Trov_BiBei_Start { dwUserID = Me.GetUserID(), DiceCompareType = (byte)bet };
        Send(CMD_CL_TrovGetBiBeiResult, doubleUp);
    }

    public void BonusGamexrStart() =>
        Send(CMD_CL_TrovStartVarnok, new CL_Trov_Cmd_VarnokStart { dwUserID = Me.GetUserID() });

    /// <summary>
    /// Requests the list of the highest wins from the hall. If the last one is recent enough, announces that one again
    /// instead.
    /// </summary>
    public void OnGetRankInfo()
    {
        var now = SystemTime.Instance.GetSystemTimeTotalSecond();
        if (now - m_RanksRequestedAt < RankInterval)
        {
            News.Instance.Tell(new TrovRanksChange());
            return;
        }
        m_Ranks.Clear();
        m_RanksRequestedAt = now;
        Send(CMD_CL_Trov_GetRankingList, new Trov_Cmd_GetRankingList { dwUserID = Me.GetUserID() });
    }

    /// <summary>Tells the player how much gold he needs to join.</summary>
    private static void TellNeededGold()
    {
        var neededGold = Config.JoinRoomNum.ToString(CultureInfo.InvariantCulture);
        Raise(new tagBrollaOperationEvent(UserOperateMessage.UOM_Brolla_JoinRoom_Failed_1, [neededGold]));
    }

    private static void TellIfNoGold(LC_Trov_Cmd_Line_Flaut fault, string text)
    {
        if (fault is { Result: false, ErrorCode: NoGold })
            GlobalHallUIMgr.Instance.Tip(text, 2);
    }

    private static void OnHandleJoinRoom(LC_TrovGameFeedback cmd)
    {
        SDKFirebase.Instance.EventLevelStart("Trov");
        if (cmd.Result)
        {
            News.Instance.Tell(new TrovJoined());
            return;
        }
        GlobalHallUIMgr.Instance.CloserShopLoading();
        TellNeededGold();
    }

    private static void OnSpinRefused(LC_Trov_Cmd_Line_Flaut cmd)
    {
        TellIfNoGold(cmd, "Trov_Bet_False");
        News.Instance.Tell(cmd);
    }

    private void OnDiceThrown(LC_Trov_Cmd_BiBeiRelult cmd)
    {
        var isValid = cmd is { S1: >= 1 and <= 6, S2: >= 1 and <= 6, Result: <= (byte)BetType.Middle };
        if (isValid)
            m_Answers.TellIfNew(cmd);
    }

    private void OnRanksRefused(LC_Trov_Cmd_Line_Flaut cmd)
    {
        m_RanksRequestedAt = 0;
        TellIfNoGold(cmd, "Trov_Rank_False");
    }

    private void OnHandleStartBonusGamex(LC_Trov_Cmd_Varnok cmd)
    {
        if (cmd.StopPosition < 0 || cmd.StopPosition >= Config.Trov_BonusGamex.Count)
            return;
        if (!m_Answers.TryTake(cmd))
            return;
        // GameCount includes the round that this reply belongs to.
        PlayNumber = cmd.GameCount - 1;
        News.Instance.Tell(cmd);
    }

    private static void OnHanldeTrov_Cmd_GetScoreMessage(LC_Trov_GetScoreMessage cmd)
    {
        var isFromWheel = cmd.GameStep == WheelStep;
        var awardType = isFromWheel ? (byte)Trov_Award.Varnok : cmd.AwardType;
        var award = NameOf(awardType);
        if (award is null)
            return;
        var winner = Utility.CharToString(cmd.szNickName);
        var game = Utility.CharToString(cmd.szGameName);
        var sum = Utility.NumberToStr(cmd.iGetScore);
        var text = StringTable.Instance.GetString("Trov_HoreLamp_Show", winner, game, award, sum);
        // If the win is the player's own, the game's window holds the notice back until it has shown him the win.
        var window = GlobalHallUIMgr.Instance.GameLogicMgr.Find(GameKind.GameKind_TrovLegend);
        window?.Announce(new() { StrNotic = text, userName = winner });
    }

    /// <summary>
    /// Adds a page of the list of the highest wins, and announces the list when it is complete. Pages have ten rows;
    /// those without a time are padding.
    /// </summary>
    private void OnHandleGetRankInfo(tagTrovRankingListPage page)
    {
        m_Ranks.AddRange(page.Items.Where(static row => row.TimeStamp != 0));
        if (m_Ranks.Count < page.MaxRowNumber)
            return;
        m_Ranks.Sort(static (one, other) => one.SequenceNumber.CompareTo(other.SequenceNumber));
        News.Instance.Tell(new TrovRanksChange());
    }
}
