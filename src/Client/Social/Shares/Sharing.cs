using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Social.Shares;

/// <summary>Watches what a visit to the fish rooms brings, and counts what the player shares.</summary>
public sealed class Sharing
{
    private const float BeforeTip = 0.5f, TipSeconds = 2;

    private readonly ShareFriends m_Card = new();
    private long m_Gold;
    private DateTimeOffset m_EnterTime;
    private DateTime m_Day = Now.Date;
    private bool m_IsPlaying;
    private bool m_HasLeft;

    /// <summary>The day as the files of what was shared name it, whatever the device's language.</summary>
    public static string Today => Now.Date.ToString(CultureInfo.InvariantCulture);

    private static DateTimeOffset Now => RunningClient.Current.Host.Clock.GetLocalNow();

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static uint Me => PlayerRole.Instance.RoleMe.GetUserID();

    public void AddGlod(int gold) => m_Gold += gold;

    /// <summary>The card comes in the lobby. Whoever logs off has lost it.</summary>
    public void Update(float delta)
    {
        // The lobby reads what was shared when the player comes in, and he may stay there over midnight.
        if (m_Day != Now.Date)
            (m_Day, Windows.isShareToday, Windows.dayShareCount, Windows.gameShareCount) = (Now.Date, false, 0, 0);

        var states = LogicManager.Instance;
        if (states.IsPlaying != m_IsPlaying)
        {
            m_IsPlaying = states.IsPlaying;
            m_HasLeft = !m_IsPlaying;
            if (m_IsPlaying)
                (m_Gold, m_EnterTime) = (0, Now);
        }
        if (!m_HasLeft || states.ActiveLogicType != LogicType.LOGIC_HALL)
            return;
        m_HasLeft = false;
        if (m_Gold >= FishConfig.Instance.m_shareOpen.minGlod)
            m_Card.ShowGold((uint)Math.Min(m_Gold, uint.MaxValue), MinutesOf(Now - m_EnterTime));
    }

    public void CloseDown()
    {
        m_HasLeft = false;
        m_Card.ShutDown();
    }

    /// <summary>Something has been passed on: the hall hears of it, and pays.</summary>
    public void OnWXShared()
    {
        LogMgr.Log("OnWXShared");
        // While the link is down nobody hears of it, and it would count for nothing.
        if (NetServices.Instance.IsReturning)
            return;
        if (Windows.isShareUrl)
            NetServices.Instance.Send(CL_Cmd_WeiXinShare, new CL_Pkt_WeiXinShare { dwUserID = Me });
        else
            NetServices.Instance.Send(CL_Cmd_WeiXinGameShare, new CL_Pkt_WeiXinGameShare { dwUserID = Me, dwWinGold = Windows.shareWinGold });
        RunningClient.Current.StartInnerCoroutine(Windows.isShareUrl ? ShowShareTips() : ShowGameShareTips());
    }

    /// <summary>Begun minutes count.</summary>
    private static uint MinutesOf(TimeSpan visit) => (uint)(visit.TotalSeconds + 59) / 60;

    private static IEnumerable<Wait> ShowShareTips()
    {
        yield return Wait.Seconds(BeforeTip);
        Windows.dayShareCount++;
        TellOf(Windows.isShareToday ? 0 : FishConfig.Instance.m_ShareConfig.ShareReward);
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

    private static void TellOf(uint reward) =>
        Windows.ShowSystemTipsUI(reward == 0 ? StringTable.Instance.GetString("Share_Done") : StringTable.Instance.GetString("Share_Reward", Utility.NumberToStr(reward)), TipSeconds, false);

    private static void Save(string name, Action<BinaryWriter> write)
    {
        var data = new MemoryStream();
        using var file = new BinaryWriter(data);
        write(file);
        RuntimeInfo.Instance.SaveLocalFile(name, data.ToArray());
    }

    private IEnumerable<Wait> ShowGameShareTips()
    {
        yield return Wait.Seconds(BeforeTip);
        var table = FishConfig.Instance.m_ShareConfig;
        if (Windows.gameShareCount >= table.GameShareSumEachDay)
        {
            TellOf(0);
        }
        else
        {
            foreach (var step in ShareFriends.Steps())
                TellOf(step.Reward);
            Windows.gameShareCount++;
            Save($"GameShareInfo{Me}.dat", static file =>
            {
                file.Write(Windows.gameShareCount);
                file.Write(Today);
            });
        }
        SDKFirebase.Instance.EventShare();
        yield return Wait.Seconds(BeforeTip);
        m_Card.ShutDown();
    }
}
