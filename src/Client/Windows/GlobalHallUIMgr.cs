using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Opens windows that can appear in any application state: common ones such as tips and questions, and those of the
/// features.
/// </summary>
public sealed partial class GlobalHallUIMgr : Singleton<GlobalHallUIMgr>
{
    /// <summary>Value of <see cref="payPositionId"/> while the player is in the lobby.</summary>
    public const uint LobbyPosition = 250;

    private const string OpenIDKey = "chatAppOpenID";

    private const uint Greetings = 4;

    private readonly GlobalSystemTipsUI m_SystemTips = new();
    private readonly ConfirmMessgeWnd m_Confirm = new();
    private readonly LoadingUIWithBg m_Loading = new();
    private readonly ShopLoading m_ShopLoading = new();
    private readonly Mask m_Mask = new();
    private readonly Lifetime m_Life = new();

    /// <summary>
    /// For <see cref="ShowSystemTipsUIOneByOne"/>: the tick at which the first tip of the series ends, 0 if there is
    /// none, and the seconds for which all tips that still wait will be shown.
    /// </summary>
    private uint m_FirstTipEnd;
    private float m_SecondsOfWaitingTips;

    /// <summary>
    /// Raised once in each frame, with the seconds since the last one. For windows of features that stay open across
    /// application states.
    /// </summary>
    public event Action<float>? Updated;

    /// <summary>
    /// Raised when the hall removes the player from a table, or he logs off. His windows are closed automatically; this
    /// event is for everything else that has to end.
    /// </summary>
    public event Action? Closing;

    public GameLogicMgr GameLogicMgr { get; } = new();

    /// <summary>Lists that the lobby loads from the web site for the features whenever it opens.</summary>
    public List<WebList> SiteLists { get; } = [];

    /// <summary>
    /// Functions that return the state of the lobby's buttons, by button name. Each feature adds its own. The lobby
    /// calls them every second.
    /// </summary>
    public Dictionary<string, Func<HallBtnState>> HallButtons { get; } = [];

    /// <summary>Defines what the buttons of the message box do.</summary>
    public MessageAnswers Answers => GlobalEffectMgr.Instance.Message.Answers;

    /// <summary>
    /// Windows of the features whose layouts are loaded at startup, so that they open without a delay the first time.
    /// </summary>
    public List<BaseWnd> LastingWindows { get; } = [];

    public uint logonType { get; set; }

    public bool phoneRegister { get; set; }

    public bool isShareToday
    {
        get;
        set
        {
            field = value;
            News.Instance.Tell(new ShareDayStateUpdate());
        }
    }

    /// <summary>True if the player is about to share a link to the game, false for a picture of a win.</summary>
    public bool isShareUrl { get; set; }

    public uint shareWinGold { get; set; }

    public uint gameShareCount { get; set; }

    public uint dayShareCount { get; set; }

    /// <summary>
    /// Where the player is when he starts a payment: the number of a fish room or a sub-game, or
    /// <see cref="LobbyPosition"/>.
    /// </summary>
    public uint payPositionId { get; set; }

    /// <summary>
    /// The player's ID in the chat app. It is saved, because the next start needs it to find the file with his log-on.
    /// </summary>
    public string openid
    {
        get => Preferences.Get(OpenIDKey) ?? "";
        set => Preferences.Set(OpenIDKey, value);
    }

    /// <summary>The player's name in the chat app.</summary>
    public string nickname { get; set; } = "";

    /// <summary>
    /// How often the lobby has moved on to its next greeting since the log-on screen. Exceeds <see cref="Greetings"/>
    /// when the last one is over.
    /// </summary>
    public uint CheckopenuI { get; set; }

    /// <summary>True when the last of the lobby's greetings is over.</summary>
    public bool HasGreeted => CheckopenuI > Greetings;

    private static IPreferences Preferences => RunningClient.Current.Host.Preferences;

    public bool Init()
    {
        StartUpJobs.Instance.Run("GlobalHallUIMgr", LoadTemplates());
        return true;
    }

    public void Update(float delta)
    {
        m_SystemTips.Update(delta);
        GameLogicMgr.Update(delta);
        Updated?.Invoke(delta);
    }

    /// <summary>
    /// Closes the player's windows and games when the hall removes him from a table, or he logs off. This object
    /// remains usable. Windows that other code closes stay open, such as the head bar, rewards that the player has not
    /// yet taken, the loading screen, and the question whether to reconnect.
    /// </summary>
    public void ShutDown()
    {
        ShutDownSystemTipsUI();
        CloseWindows();
        GameLogicMgr.ShutDown();
        Closing?.Invoke();
    }

    /// <summary>
    /// Closes the windows that belong to the current screen, and all open questions, because the player moves to
    /// another screen.
    /// </summary>
    public void CloseWindows()
    {
        ShutDownConfirmMessgeWnd();
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        WndManager.Instance.Leave();
    }

    /// <summary>
    /// Resets everything that belongs to one player's log-on, including rewards and questions that he hasn't answered.
    /// </summary>
    public void ForgetLogOn()
    {
        Rewards.Instance.Box.Forget();
        CloseReconnectOrLogonWnd();
        ShutDownLoadingUIWithBg();
        Destination.Instance.Forget();
        logonType = 0;
        phoneRegister = false;
        isShareToday = false;
        isShareUrl = false;
        shareWinGold = 0;
        gameShareCount = 0;
        dayShareCount = 0;
        GameLogicMgr.ForgetLastBets();
    }

    /// <summary>
    /// Shows a short text for some seconds. If <paramref name="bScale"/> is true, the player can go on firing his
    /// cannon.
    /// </summary>
    public void ShowSystemTipsUI(string describe, float lifetime, bool bScale) =>
        m_SystemTips.ShowSystemTips(describe, lifetime, bScale);

    /// <summary>
    /// Like <see cref="ShowSystemTipsUI"/>, but a text that comes while the first one of a series is visible waits
    /// until all earlier ones have been shown. One that comes later, while a waiting one is shown, doesn't wait.
    /// </summary>
    public void ShowSystemTipsUIOneByOne(string describe, float lifetime, bool bScale)
    {
        if (SecondsLeftOfFirstTip() is not { } secondsOfFirstTip)
        {
            // This tip is the first one of a new series.
            m_FirstTipEnd = unchecked(Utility.GetTickCount() + (uint)(lifetime * 1000));
            ShowSystemTipsUI(describe, lifetime, bScale);
            return;
        }

        // Waits for the first tip to end, and for the tips that are waiting already.
        var delay = secondsOfFirstTip + m_SecondsOfWaitingTips;
        m_SecondsOfWaitingTips += lifetime;
        RunningClient.Current.Stage.Schedule.After(delay, m_Life, ShowWaitingTip);

        void ShowWaitingTip()
        {
            // The first tip is usually over by now. The next text then starts a new series, and doesn't wait for this
            // one to end.
            m_SecondsOfWaitingTips -= lifetime;
            ShowSystemTipsUI(describe, lifetime, bScale);
        }
    }

    /// <summary>Shows a text of the string table for some seconds.</summary>
    public void Tip(string key, float seconds, params ReadOnlySpan<object?> args) =>
        ShowSystemTipsUI(StringTable.Instance.GetString(key, args), seconds, false);

    /// <summary>Like <see cref="Tip"/>, but the player can go on firing his cannon by hand.</summary>
    public void TipInPlay(string key, float seconds, params ReadOnlySpan<object?> args) =>
        ShowSystemTipsUI(StringTable.Instance.GetString(key, args), seconds, true);

    /// <summary>Like <see cref="Tip"/>, but shown at once, before all other tips and above any other message.</summary>
    public void TipFirst(string key, float seconds) =>
        m_SystemTips.ShowUrgentTips(StringTable.Instance.GetString(key), seconds);

    public void ShutDownSystemTipsUI()
    {
        m_FirstTipEnd = 0;
        m_SystemTips.ShutDown();
    }

    /// <summary>
    /// Sets how many more seconds an urgent tip stays, once it is no longer needed. Other tips are not affected.
    /// </summary>
    public void UpdateSystemTipsUITime(float seconds) => m_SystemTips.UpdateSystemTime(seconds);

    public void ShowBrollaTipsUI(string text, float seconds, bool mask) =>
        m_SystemTips.ShowBrollaTips(text, seconds, mask);

    public void ShowToUpgrade(uint level, float seconds, uint rewardId) =>
        m_SystemTips.ShowToUpgrade(level, seconds, rewardId);

    public void CloseToUpgrade() => m_SystemTips.CloseToUpgrade();

    public void ShowFinishTips(uint id, float seconds, uint kind) => m_SystemTips.ShowFinishTips(id, seconds, kind);

    public void ShowConfirmMessgeWnd(DialogParams dialogParams)
    {
        m_Confirm.OpenUI(OpenUIStyle.None);
        m_Confirm.RefresUI(dialogParams);
    }

    public void ShutDownConfirmMessgeWnd() => m_Confirm.ShutDown();

    public void ShowLoadingUIWithBg() => m_Loading.OpenUI(OpenUIStyle.None);

    public void ShutDownLoadingUIWithBg() => m_Loading.CloseUI(null, CloseUIStyle.None);

    /// <summary>Shows the waiting window.</summary>
    /// <param name="givenUp">Called if the player closes the window because he doesn't want to wait any longer.</param>
    public void ShowShopLoading(Action? givenUp = null)
    {
        m_ShopLoading.GivenUp = givenUp;
        if (!m_ShopLoading.IsShow())
            m_ShopLoading.OpenUI(OpenUIStyle.None);
    }

    public bool IsShopLoading => m_ShopLoading.IsShow();

    public void CloserShopLoading() => m_ShopLoading.ShutDown();

    public void ShowMask(bool bSHow, int depth) => m_Mask.Show(bSHow, depth);

    /// <summary>
    /// Returns for how many seconds the first tip of a series by <see cref="ShowSystemTipsUIOneByOne"/> still stays.
    /// Null if it is over, or if there is no series.
    /// </summary>
    private float? SecondsLeftOfFirstTip()
    {
        if (m_FirstTipEnd == 0)
            return null;
        var milliseconds = unchecked((int)(m_FirstTipEnd - Utility.GetTickCount()));
        return milliseconds < 0 ? null : Utility.TickToFloat((uint)milliseconds);
    }

    /// <summary>
    /// Loads only six avatars or one layout in each frame, so that no frame at startup takes long and windows open
    /// quickly the first time.
    /// </summary>
    private IEnumerable<Wait> LoadTemplates()
    {
        const uint facesPerFrame = 6;
        for (var face = 0u; face <= Faces.LastBuiltIn; face++)
        {
            if ((face + 1) % facesPerFrame == 0)
                yield return Wait.EndOfFrame;
            Faces.Of(face);
        }
        BaseWnd[] windows =
        [
            m_Mask, Rewards.Instance.Box, m_SystemTips, m_Confirm, m_Loading, m_ShopLoading, .. LastingWindows,
        ];
        foreach (var window in windows)
        {
            yield return Wait.EndOfFrame;
            ResManager.Instance.LoadLayout(window.GetType());
        }
    }
}
