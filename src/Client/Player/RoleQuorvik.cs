using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// The boss hunt: for a while, whatever the player spends anywhere earns him bullets; then the boss may be shot at. The hall tells when and how many, and
/// decides what each shot brings.
/// </summary>
public sealed class RoleQuorvik : RoleManager
{
    private const float TipSeconds = 2;
    private const int AskSeconds = 5;

    /// <summary>Minutes before the end at which the player is reminded, the last first.</summary>
    private static readonly int[] m_Marks = [1, 5, 10];

    /// <summary>How far the server's clock may step back without passing a mark anew.</summary>
    private static readonly TimeSpan m_StepBack = TimeSpan.FromMinutes(1);

    private bool m_IsAsked, m_IsOpenActive, m_IsRefeshUI;
    private TimeSpan m_Left;
    private long m_LastAsk;

    public RoleQuorvik()
    {
        On<LC_Pkt_LoadHuntingData>(CMD_LC_LoadHuntingData, OnHandleLoadHuntingData);
        On<LC_Pkt_UseHuntingBullet>(CMD_LC_UseHuntingBullet, OnHandleUseHuntingBullet);
    }

    /// <summary>What the hall said last; null before its first word.</summary>
    public LC_Pkt_LoadHuntingData? curdatainfo { get; private set; }

    private static long Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    /// <param name="isopenactive">The answer opens the announcement.</param>
    /// <param name="isrefreshui">The answer says how many bullets there are.</param>
    public bool OnLoadHuntingData(bool isopenactive, bool isrefreshui)
    {
        (m_IsAsked, m_IsOpenActive, m_IsRefeshUI) = (true, isopenactive, isrefreshui);
        return Send(CMD_CL_LoadHuntingData, new CL_Pkt_LoadHuntingData { dwUserID = Me.GetUserID() });
    }

    public bool OnUseHuntingBullet() => Send(CMD_CL_UseHuntingBullet, new CL_Pkt_UseHuntingBullet { dwUserID = Me.GetUserID() });

    /// <summary>From the first moment in which bullets are earned to the end of the hunt.</summary>
    public bool IsInHunterTime() => curdatainfo is { } hunt && hunt.tmConsumeBeginTime <= Now && Now <= hunt.tmHuntingEndTime;

    /// <summary>The boss may be shot at.</summary>
    public bool IsInActiveTime() => curdatainfo is { } hunt && hunt.tmHuntingBeginTime <= Now && Now <= hunt.tmHuntingEndTime;

    /// <summary>The hunt is yet to come. Its first second belongs to both.</summary>
    public bool IsInConsumeTimeShowActiveTime() => curdatainfo is { } hunt && hunt.tmConsumeBeginTime <= Now && Now <= hunt.tmHuntingBeginTime;

    public int GetBulletNum() => IsInActiveTime() ? curdatainfo!.nBulletNum : 0;

    public int GetMaxBulletNum() => curdatainfo?.nMaxBulletNum ?? 0;

    public long GetnConsumeReward() => curdatainfo?.nConsumeReward ?? 0;

    public string GetLastTimeToActive() => GetTimeStrall(Until(curdatainfo?.tmHuntingBeginTime));

    public string GetLastTime() => GetTimeStrall(Until(curdatainfo?.tmHuntingEndTime));

    /// <summary>1天02:03:04</summary>
    public static string GetTimeStrall(TimeSpan span) =>
        span <= TimeSpan.Zero ? "00:00:00" : (span.Days > 0 ? $"{span.Days}天" : "") + $"{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}";

    public override void OnClear() => (curdatainfo, m_IsAsked, m_IsOpenActive, m_IsRefeshUI, m_Left, m_LastAsk) = (null, false, false, false, default, 0);

    /// <summary>The player is told when the hunt is about to end: ask in every frame.</summary>
    public void Remind() => Remind(Until(curdatainfo?.tmHuntingEndTime));

    /// <summary>A mark counts when the time left passes it. After a pause several may have gone by: only the last is told.</summary>
    public void Remind(TimeSpan left)
    {
        if (left > m_Left && left - m_Left < m_StepBack)
            return;
        foreach (var minutes in m_Marks)
            if (m_Left.TotalMinutes > minutes && left.TotalMinutes <= minutes && left > TimeSpan.Zero)
            {
                // Nobody asked for it: whoever shoots goes on shooting.
                var time = StringTable.Instance.GetString("Quorvik_Minutes", minutes);
                GlobalHallUIMgr.Instance.ShowSystemTipsUI(StringTable.Instance.GetString("QuorvikEnd2", time), TipSeconds, true);
                break;
            }
        m_Left = left;
    }

    /// <summary>
    /// After a hunt the player wants to know of the next one: ask in every frame. The hall's clock may be behind and tell of the old one again, so it is asked once more
    /// some seconds later, and then ever more seldom, until the clock is set back.
    /// </summary>
    public void Renew()
    {
        if (curdatainfo is not { } hunt || Now <= hunt.tmHuntingEndTime
            || m_LastAsk <= Now && Now < m_LastAsk + AskSeconds + (m_LastAsk - hunt.tmHuntingEndTime))
            return;
        m_LastAsk = Now;
        OnLoadHuntingData(m_IsOpenActive, false);
    }

    /// <summary>The link is back. A question that went down with it is asked once more.</summary>
    public void AskAgain()
    {
        if (m_IsAsked)
            OnLoadHuntingData(m_IsOpenActive, m_IsRefeshUI);
    }

    private TimeSpan Until(long? time) =>
        time is { } end && IsInHunterTime() ? SystemTime.Instance.GetDateTimeByTotalSec(end) - SystemTime.Instance.GetSystemDateTime : TimeSpan.Zero;

    private void OnHandleLoadHuntingData(LC_Pkt_LoadHuntingData cmd)
    {
        (curdatainfo, m_IsAsked) = (cmd, false);
        News.Instance.Tell(new HuntChange());
        if (m_IsOpenActive)
        {
            m_IsOpenActive = false;
            News.Instance.Tell(new HuntAnnounced());
        }
        if (m_IsRefeshUI)
            GlobalHallUIMgr.Instance.Tip("QuorvikEnd3", TipSeconds, cmd.nBulletNum);
    }

    private void OnHandleUseHuntingBullet(LC_Pkt_UseHuntingBullet cmd)
    {
        if (cmd.dwResult == 0 && curdatainfo is { nBulletNum: > 0 } hunt)
            hunt.nBulletNum--;
        News.Instance.Tell(cmd);
    }
}
