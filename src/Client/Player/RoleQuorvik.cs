using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// The boss hunt. The player earns bullets with all gold that he spends during the hunt. Some time after its start, he
/// can shoot them at the boss. The hall decides when this happens, how many bullets he gets, and what each shot brings.
/// </summary>
public sealed class RoleQuorvik : RoleManager
{
    private const float TipSeconds = 2;
    private const int AskSeconds = 5;

    /// <summary>Minutes before the end of the hunt at which the player is reminded, smallest first.</summary>
    private static readonly int[] m_Marks = [1, 5, 10];

    /// <summary>If the server's clock is set back by less than this, no reminder is repeated.</summary>
    private static readonly TimeSpan m_SmallStepBack = TimeSpan.FromMinutes(1);

    private bool m_IsAsked;
    private bool m_IsOpenActive;
    private bool m_IsRefeshUI;

    /// <summary>Time to the end of the hunt at the last call of <see cref="Remind(TimeSpan)"/>.</summary>
    private TimeSpan m_Left;

    /// <summary>When <see cref="Renew"/> last asked for the next hunt, in seconds since 1970; 0 for never.</summary>
    private long m_LastAsk;

    public RoleQuorvik()
    {
        On<LC_Pkt_LoadHuntingData>(CMD_LC_LoadHuntingData, OnHandleLoadHuntingData);
        On<LC_Pkt_UseHuntingBullet>(CMD_LC_UseHuntingBullet, OnHandleUseHuntingBullet);
    }

    /// <summary>
    /// The hunt's times and the player's bullets, as the hall last sent them, less those shot since then; null before
    /// that.
    /// </summary>
    public LC_Pkt_LoadHuntingData? curdatainfo { get; private set; }

    private static long Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    /// <param name="isopenactive">Opens the hunt's announcement when the reply arrives.</param>
    /// <param name="isrefreshui">Shows the player how many bullets he has when the reply arrives.</param>
    public bool OnLoadHuntingData(bool isopenactive, bool isrefreshui)
    {
        m_IsAsked = true;
        m_IsOpenActive = isopenactive;
        m_IsRefeshUI = isrefreshui;
        return Send(CMD_CL_LoadHuntingData, new CL_Pkt_LoadHuntingData { dwUserID = Me.GetUserID() });
    }

    public bool OnUseHuntingBullet() =>
        Send(CMD_CL_UseHuntingBullet, new CL_Pkt_UseHuntingBullet { dwUserID = Me.GetUserID() });

    /// <summary>Whether the hunt is on, from the time when bullets can be earned to its end.</summary>
    public bool IsInHunterTime() =>
        curdatainfo is { } hunt && hunt.tmConsumeBeginTime <= Now && Now <= hunt.tmHuntingEndTime;

    /// <summary>Whether the boss can be shot at now.</summary>
    public bool IsInActiveTime() =>
        curdatainfo is { } hunt && hunt.tmHuntingBeginTime <= Now && Now <= hunt.tmHuntingEndTime;

    /// <summary>
    /// Whether the hunt is on, but the boss can't be shot at yet. In the first second of the shooting, IsInActiveTime
    /// is true as well.
    /// </summary>
    public bool IsInConsumeTimeShowActiveTime() =>
        curdatainfo is { } hunt && hunt.tmConsumeBeginTime <= Now && Now <= hunt.tmHuntingBeginTime;

    public int GetBulletNum() => IsInActiveTime() ? curdatainfo!.nBulletNum : 0;

    public int GetMaxBulletNum() => curdatainfo?.nMaxBulletNum ?? 0;

    public long GetnConsumeReward() => curdatainfo?.nConsumeReward ?? 0;

    public string GetLastTimeToActive() => GetTimeStrall(Until(curdatainfo?.tmHuntingBeginTime));

    public string GetLastTime() => GetTimeStrall(Until(curdatainfo?.tmHuntingEndTime));

    /// <summary>Formats a time, with the days if there are any, such as "1天02:03:04".</summary>
    public static string GetTimeStrall(TimeSpan span)
    {
        if (span <= TimeSpan.Zero)
            return "00:00:00";
        var days = span.Days > 0 ? $"{span.Days}天" : "";
        return $"{days}{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}";
    }

    public override void OnClear()
    {
        curdatainfo = null;
        m_IsAsked = false;
        m_IsOpenActive = false;
        m_IsRefeshUI = false;
        m_Left = default;
        m_LastAsk = 0;
    }

    /// <summary>Reminds the player when the hunt is about to end. Must be called in every frame.</summary>
    public void Remind() => Remind(Until(curdatainfo?.tmHuntingEndTime));

    /// <summary>
    /// Shows a reminder when the time left falls below one of the marks. After a pause it may have passed several marks
    /// at once: only the last one is shown.
    /// </summary>
    public void Remind(TimeSpan left)
    {
        // The clock was set back a little: keeps the shorter time, so that no mark is passed twice.
        var increase = left - m_Left;
        if (increase > TimeSpan.Zero && increase < m_SmallStepBack)
            return;
        foreach (var minutes in m_Marks)
        {
            var isPassed = m_Left.TotalMinutes > minutes && left.TotalMinutes <= minutes;
            if (isPassed && left > TimeSpan.Zero)
            {
                ShowTimeLeft(minutes);
                break;
            }
        }
        m_Left = left;
    }

    private static void ShowTimeLeft(int minutes)
    {
        var time = StringTable.Instance.GetString("Quorvik_Minutes", minutes);
        var text = StringTable.Instance.GetString("QuorvikEnd2", time);
        // The last argument lets the player go on shooting while the tip is shown.
        GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, TipSeconds, true);
    }

    /// <summary>
    /// Asks the hall for the next hunt when one has ended. Must be called in every frame. If the hall's clock is
    /// behind, it may send the old hunt again. So the request is repeated after some seconds and then at growing
    /// intervals, or at once if the clock is set back.
    /// </summary>
    public void Renew()
    {
        if (curdatainfo is not { } hunt || Now <= hunt.tmHuntingEndTime)
            return;
        // The longer ago the hunt ended, the longer the interval.
        var nextAsk = m_LastAsk + AskSeconds + (m_LastAsk - hunt.tmHuntingEndTime);
        var isClockSetBack = Now < m_LastAsk;
        if (Now < nextAsk && !isClockSetBack)
            return;
        m_LastAsk = Now;
        OnLoadHuntingData(m_IsOpenActive, isrefreshui: false);
    }

    /// <summary>Called after a reconnect. Repeats a request whose reply was lost with the old connection.</summary>
    public void AskAgain()
    {
        if (m_IsAsked)
            OnLoadHuntingData(m_IsOpenActive, m_IsRefeshUI);
    }

    private TimeSpan Until(long? time) =>
        time is { } end && IsInHunterTime()
            ? SystemTime.Instance.GetDateTimeByTotalSec(end) - SystemTime.Instance.GetSystemDateTime
            : TimeSpan.Zero;

    private void OnHandleLoadHuntingData(LC_Pkt_LoadHuntingData cmd)
    {
        curdatainfo = cmd;
        m_IsAsked = false;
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
