/*
 * Keeps an estimate of the prize pool on screen between replies from the web site. SetRoomID picks
 * the room, and RefreshUI looks up its challenge, restarts the estimate and requests a fresh pool.
 * After that, OnShot raises the estimate, OnRefreshed replaces it with the reply, and Update runs
 * two countdowns, for the next request and for the time text. While m_Active is null the panel is
 * hidden and these handlers do nothing.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Panel for the challenge that runs in the player's room: its prize pool, which every shot adds to, and the time left.
/// </summary>
[Layout("SceneRes/UI/", "PriceGame")]
public sealed class ScenePriceGame : BaseWnd
{
    [At("Normal")] private readonly Node m_NormalPanel = null!;
    [At("Normal/TimeTips")] private readonly Label m_TimeTips = null!;
    [At("Normal/RewardPool")] private readonly Label m_RewardPool = null!;
    [At("Normal/OpenRank")] private readonly PushButton m_OpenRank = null!;
    private readonly ChallengePool m_Pool = new();
    private byte m_Room;

    /// <summary>The challenge that runs in the player's room; null if none does.</summary>
    private OneChallenge? m_Active;

    /// <summary>Seconds until the pool is requested again, and until the time left is shown again.</summary>
    private float m_UntilReload;
    private float m_UntilSecond;

    protected override PanleLayer Layer => PanleLayer.Normal;

    private static RoleChallenge Challenges => PlayerRole.Instance.RoleChallenge;

    private static tagPriceGameConfig Config => FishConfig.Instance.tagPriceGameConfig;

    private static long Now => GlobalTimer.Instance.Ticks;

    /// <summary>
    /// RefreshUI sets m_NormalPanel, so the layout must be bound before this is called.
    /// </summary>
    public void SetRoomID(JoinRoomData jrd)
    {
        m_Room = jrd.RoomID;
        RefreshUI();
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null || m_Active is null)
            return;

        m_UntilReload -= delta;
        if (m_UntilReload < 0)
        {
            // Restarts the countdown before the request, so that one request goes out per interval
            // and not one per frame. The reply arrives through OnRefreshed. Once the challenge is
            // out of its time, RefreshUI looks for another one or hides the panel.
            m_UntilReload = RoleChallenge.ReloadSeconds(Config.FishGoldRefreshTime);
            if (m_Active.IsInTime(Challenges.HtmlServerTimeNow))
                Challenges.RefreshRoomActive(m_Active);
            else
                RefreshUI();
        }

        m_UntilSecond -= delta;
        if (m_UntilSecond < 0)
            ShowTime();
    }

    public override void ShutDown()
    {
        // Challenges belongs to the player's role and not to this window, so without this it would
        // go on calling a closed window.
        Challenges.Fired -= OnShot;
        Challenges.Refreshed -= OnRefreshed;
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_OpenRank.Clicked += OpenRankWeb;
        Challenges.Fired += OnShot;
        Challenges.Refreshed += OnRefreshed;
        Hear<ChallengeChange>(OnChange);
    }

    private void OnChange(ChallengeChange change)
    {
        if (change.Room is ChallengeChange.AllRooms || change.Room == m_Room)
            RefreshUI();
    }

    private void OnShot(ulong gold)
    {
        if (m_Active is null)
            return;

        // A negative rate would turn into a huge number in the cast; as 0 it means that shots add
        // nothing. At a rate of 100, 250 gold shot since the last update raises the pool by 2.
        var rate = (ulong)Math.Max(0, Config.FishGoleRate);
        var hasGrown = m_Pool.Add(gold, rate, Now);
        if (hasGrown)
            ShowPool();
    }

    /// <summary>
    /// Shows the pool that the web site sent. Ignores a late reply for a room that the player has left since.
    /// </summary>
    private void OnRefreshed(OneChallenge fresh)
    {
        // Also returns when no challenge is active, because null is not true.
        if (m_Active?.IsSame(fresh) != true)
            return;
        // Set also clears the gold counted so far, so the estimate starts again from the web
        // site's figure.
        m_Pool.Set(fresh.ChallengeRewardGlobel);
        ShowPool();
    }

    private void RefreshUI()
    {
        m_Active = Challenges.GetRoomActive(m_Room);
        m_NormalPanel.Shown = m_Active is not null;
        if (m_Active is null)
            return;
        // Begin also restarts the one-second wait, so the first shots are collected before the
        // text changes.
        m_Pool.Begin(m_Active.ChallengeRewardGlobel, Now);
        ShowPool();
        ShowTime();
        m_UntilReload = RoleChallenge.ReloadSeconds(Config.FishGoldRefreshTime);
        Challenges.RefreshRoomActive(m_Active);
    }

    private void ShowPool() => m_RewardPool.Text = Utility.GetRewardPoolShow(m_Pool.Shown);

    private void ShowTime()
    {
        // Restarts the countdown here, so a call from RefreshUI also delays the next update by a
        // full second.
        m_UntilSecond = 1;
        if (m_Active is null)
            return;

        var end = Challenges.GetRoomActiveEndTime(m_Active);
        m_TimeTips.Text = StringTable.Instance.GetString("PriceGameTimeTips", end);
    }

    private void OpenRankWeb()
    {
        var user = PlayerRole.Instance.RoleMe.GetUserID();
        // Falls back to challenge 1 when none is active.
        var challenge = m_Active?.ChallengeID ?? 1;
        var page = WebCall.AddressOf(
            $"/wechat/challenge/lists?UserID={user}&TableID={m_Room}&ChallengeID={challenge}"
        );
        WebView.Instance.ShowWebView(page);
    }
}
