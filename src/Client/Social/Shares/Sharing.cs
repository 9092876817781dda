using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Social.Shares;

/// <summary>
/// Adds up the player's gain in gold during a visit to a fish room, lets him share a good result, and reports to the
/// hall what he shares.
/// </summary>
public sealed class Sharing
{
    private const float TipDelay = 0.5f;
    private const float TipSeconds = 2;

    private readonly ShareFriends m_Card = new();
    private long m_VisitGain;
    private DateTimeOffset m_EnterTime;
    private DateTime m_CountedDay = Now.Date;
    private bool m_IsPlaying;
    private bool m_HasLeftRoom;

    /// <summary>
    /// Today's date as text, in the format of the files that count shares. It doesn't depend on the device's language.
    /// </summary>
    public static string Today => Now.Date.ToString(CultureInfo.InvariantCulture);

    private static DateTimeOffset Now => RunningClient.Current.Host.Clock.GetLocalNow();

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static uint Me => PlayerRole.Instance.RoleMe.GetUserID();

    public void AddGlod(int gold) => m_VisitGain += gold;

    /// <summary>
    /// Shows a card with the player's gain, which he can share, when he is back in the lobby after a good visit to a
    /// fish room. If he logs off first, the card is lost.
    /// </summary>
    public void Update(float delta)
    {
        ResetCountersAtMidnight();
        FollowVisits();
        var isInLobby = LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;
        if (!m_HasLeftRoom || !isInLobby)
            return;
        m_HasLeftRoom = false;
        if (m_VisitGain < FishConfig.Instance.m_shareOpen.minGlod)
            return;
        var gold = (uint)Math.Min(m_VisitGain, uint.MaxValue);
        var minutes = MinutesOf(Now - m_EnterTime);
        m_Card.ShowGold(gold, minutes);
    }

    public void CloseDown()
    {
        m_HasLeftRoom = false;
        m_Card.ShutDown();
    }

    /// <summary>
    /// Reports to the hall that the player has shared something. The hall then pays the reward, if there is one.
    /// </summary>
    public void OnWXShared()
    {
        LogMgr.Log("OnWXShared");
        // While the client is disconnected, the report would get lost, and the share wouldn't count.
        if (NetServices.Instance.IsReturning)
            return;
        if (Windows.isShareUrl)
        {
            NetServices.Instance.Send(CL_Cmd_WeiXinShare, new CL_Pkt_WeiXinShare { dwUserID = Me });
            RunningClient.Current.StartInnerCoroutine(ShowShareTips());
        }
        else
        {
            var share = new CL_Pkt_WeiXinGameShare { dwUserID = Me, dwWinGold = Windows.shareWinGold };
            NetServices.Instance.Send(CL_Cmd_WeiXinGameShare, share);
            RunningClient.Current.StartInnerCoroutine(ShowGameShareTips());
        }
    }

    /// <summary>
    /// Resets the numbers of today's shares. The lobby only reads them when the player enters it, and he may stay there
    /// past midnight.
    /// </summary>
    private void ResetCountersAtMidnight()
    {
        if (m_CountedDay == Now.Date)
            return;
        m_CountedDay = Now.Date;
        Windows.isShareToday = false;
        Windows.dayShareCount = 0;
        Windows.gameShareCount = 0;
    }

    /// <summary>Notices when the player enters or leaves a fish room.</summary>
    private void FollowVisits()
    {
        var isPlaying = LogicManager.Instance.IsPlaying;
        if (isPlaying == m_IsPlaying)
            return;
        m_IsPlaying = isPlaying;
        m_HasLeftRoom = !isPlaying;
        if (!isPlaying)
            return;
        m_VisitGain = 0;
        m_EnterTime = Now;
    }

    /// <summary>Returns the length of a visit in minutes, rounded up.</summary>
    private static uint MinutesOf(TimeSpan visit)
    {
        var roundedUpSeconds = (uint)(visit.TotalSeconds + 59);
        return roundedUpSeconds / 60;
    }

    private static IEnumerable<Wait> ShowShareTips()
    {
        yield return Wait.Seconds(TipDelay);
        Windows.dayShareCount++;
        // Only the first share of a day is rewarded.
        var reward = Windows.isShareToday ? 0 : FishConfig.Instance.m_ShareConfig.ShareReward;
        TellReward(reward);
        SDKFirebase.Instance.EventShare();
        if (Windows.isShareToday)
            yield break;
        Windows.isShareToday = true;
        Save($"DayShareInfo{Me}.dat", static file =>
        {
            file.Write(true);
            file.Write(Today);
            file.Write(Windows.dayShareCount);
        });
    }

    /// <param name="reward">0 if this share isn't rewarded.</param>
    private static void TellReward(uint reward)
    {
        var text = reward == 0
            ? StringTable.Instance.GetString("Share_Done")
            : StringTable.Instance.GetString("Share_Reward", Utility.NumberToStr(reward));
        Windows.ShowSystemTipsUI(text, TipSeconds, bScale: false);
    }

    private static void Save(string name, Action<BinaryWriter> write)
    {
        var data = new MemoryStream();
        using var file = new BinaryWriter(data);
        write(file);
        RuntimeInfo.Instance.SaveLocalFile(name, data.ToArray());
    }

    private IEnumerable<Wait> ShowGameShareTips()
    {
        yield return Wait.Seconds(TipDelay);
        var table = FishConfig.Instance.m_ShareConfig;
        if (Windows.gameShareCount >= table.GameShareSumEachDay)
        {
            TellReward(reward: 0);
        }
        else
        {
            foreach (var step in ShareFriends.Steps())
                TellReward(step.Reward);
            Windows.gameShareCount++;
            Save($"GameShareInfo{Me}.dat", static file =>
            {
                file.Write(Windows.gameShareCount);
                file.Write(Today);
            });
        }
        SDKFirebase.Instance.EventShare();
        yield return Wait.Seconds(TipDelay);
        m_Card.ShutDown();
    }
}
