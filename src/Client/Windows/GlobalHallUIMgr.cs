using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>The windows that live across the application's states: its own ones for everybody, and the ways to those of the features.</summary>
public sealed partial class GlobalHallUIMgr : Singleton<GlobalHallUIMgr>
{
    /// <summary>The lobby, as payments number the places.</summary>
    public const uint LobbyPosition = 250;

    private const string OpenIDKey = "chatAppOpenID";

    private const uint Greetings = 4;

    private readonly GlobalSystemTipsUI m_SystemTips = new();
    private readonly ConfirmMessgeWnd m_Confirm = new();
    private readonly LoadingUIWithBg m_Loading = new();
    private readonly ShopLoading m_ShopLoading = new();
    private readonly Mask m_Mask = new();
    private readonly Lifetime m_Life = new();
    private uint m_LastTipsEnd;
    private float m_WaitingTips;

    /// <summary>Steps the features' lasting windows, once a frame.</summary>
    public event Action<float>? Updated;

    /// <summary>The player leaves a table, or altogether. His windows close by themselves; this is for what else is to end then.</summary>
    public event Action? Closing;

    public GameLogicMgr GameLogicMgr { get; } = new();

    /// <summary>What the features want to know of the web site whenever the lobby opens.</summary>
    public List<WebList> SiteLists { get; } = [];

    /// <summary>What the lobby's buttons tell, by their names: each feature says it of its own. They are asked every second.</summary>
    public Dictionary<string, Func<HallBtnState>> HallButtons { get; } = [];

    /// <summary>What the buttons of the message box do.</summary>
    public MessageAnswers Answers => GlobalEffectMgr.Instance.Message.Answers;

    /// <summary>Windows of the features that are read at the start, so that their first opening takes no time.</summary>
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

    /// <summary>What is shared next is the game's address, not a picture of a win.</summary>
    public bool isShareUrl { get; set; }

    public uint shareWinGold { get; set; }

    public uint gameShareCount { get; set; }

    public uint dayShareCount { get; set; }

    /// <summary>Where the player is when a payment starts: the number of a fish room or a sub-game, or that of the lobby.</summary>
    public uint payPositionId { get; set; }

    /// <summary>Who the player is in the chat app. It outlives the program, so that the next start finds his file.</summary>
    public string openid
    {
        get => Preferences.Get(OpenIDKey) ?? "";
        set => Preferences.Set(OpenIDKey, value);
    }

    /// <summary>What he is called there.</summary>
    public string nickname { get; set; } = "";

    /// <summary>How many of the lobby's greetings the player has seen.</summary>
    public uint CheckopenuI { get; set; }

    /// <summary>Nothing more opens by itself over what is shown now.</summary>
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
    /// The player leaves a table, or altogether. The facade goes on, and so do the windows that others close: the head bar, what he has not yet taken,
    /// and the boxes that cover a way or ask about it.
    /// </summary>
    public void ShutDown()
    {
        ShutDownSystemTipsUI();
        CloseWindows();
        GameLogicMgr.ShutDown();
        Closing?.Invoke();
    }

    /// <summary>The player goes elsewhere: whatever he has opened, and whatever has asked him something, doesn't lie over what he finds there.</summary>
    public void CloseWindows()
    {
        ShutDownConfirmMessgeWnd();
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        WndManager.Instance.Leave();
    }

    /// <summary>Forgets what belongs to one player's log-on, with what waited for his eyes or for his word.</summary>
    public void ForgetLogOn()
    {
        Rewards.Instance.Box.Forget();
        CloseReconnectOrLogonWnd();
        ShutDownLoadingUIWithBg();
        Destination.Instance.Forget();
        (logonType, phoneRegister, isShareToday, isShareUrl, shareWinGold, gameShareCount, dayShareCount) = (0, false, false, false, 0, 0, 0);
        GameLogicMgr.ForgetLastBets();
    }

    /// <summary>A short text for some seconds. Masked, it does not hold the cannon.</summary>
    public void ShowSystemTipsUI(string describe, float lifetime, bool bScale) => m_SystemTips.ShowSystemTips(describe, lifetime, bScale);

    /// <summary>The same, after those that still show or wait.</summary>
    public void ShowSystemTipsUIOneByOne(string describe, float lifetime, bool bScale)
    {
        var left = Utility.TickToFloat(unchecked(m_LastTipsEnd - Utility.GetTickCount()));
        // A moment that has passed looks like one far ahead.
        if (m_LastTipsEnd == 0 || left > int.MaxValue * 0.001f)
        {
            m_LastTipsEnd = unchecked(Utility.GetTickCount() + (uint)(lifetime * 1000));
            ShowSystemTipsUI(describe, lifetime, bScale);
            return;
        }
        var delay = left + m_WaitingTips;
        m_WaitingTips += lifetime;
        RunningClient.Current.Stage.Schedule.After(delay, m_Life, () =>
        {
            m_WaitingTips -= lifetime;
            ShowSystemTipsUI(describe, lifetime, bScale);
        });
    }

    /// <summary>Shows a text of the string table for some seconds.</summary>
    public void Tip(string key, float seconds, params ReadOnlySpan<object?> args) =>
        ShowSystemTipsUI(StringTable.Instance.GetString(key, args), seconds, false);

    /// <summary>Like <see cref="Tip"/>, but the cannon goes on firing while the tip shows.</summary>
    public void TipInPlay(string key, float seconds, params ReadOnlySpan<object?> args) =>
        ShowSystemTipsUI(StringTable.Instance.GetString(key, args), seconds, true);

    /// <summary>The same, before all others and over whatever else is said.</summary>
    public void TipFirst(string key, float seconds) => m_SystemTips.ShowUrgentTips(StringTable.Instance.GetString(key), seconds);

    public void ShutDownSystemTipsUI()
    {
        m_LastTipsEnd = 0;
        m_SystemTips.ShutDown();
    }

    /// <summary>What came first has become needless: it stays only so long.</summary>
    public void UpdateSystemTipsUITime(float seconds) => m_SystemTips.UpdateSystemTime(seconds);

    public void ShowBrollaTipsUI(string text, float seconds, bool mask) => m_SystemTips.ShowBrollaTips(text, seconds, mask);

    public void ShowToUpgrade(uint level, float seconds, uint rewardId) => m_SystemTips.ShowToUpgrade(level, seconds, rewardId);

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

    /// <param name="givenUp">The player closes it, and waits no longer.</param>
    public void ShowShopLoading(Action? givenUp = null)
    {
        m_ShopLoading.GivenUp = givenUp;
        if (!m_ShopLoading.IsShow())
            m_ShopLoading.OpenUI(OpenUIStyle.None);
    }

    public bool IsShopLoading => m_ShopLoading.IsShow();

    public void CloserShopLoading() => m_ShopLoading.ShutDown();

    public void ShowMask(bool bSHow, int depth) => m_Mask.Show(bSHow, depth);

    /// <summary>Pictures and layouts are read one a frame, so that neither a frame of the start nor the first opening of a window is long.</summary>
    private IEnumerable<Wait> LoadTemplates()
    {
        for (var face = 0u; face <= Faces.LastBuiltIn; face++)
        {
            if (face % 6 == 5)
                yield return Wait.EndOfFrame;
            Faces.Of(face);
        }
        foreach (var window in (BaseWnd[])[m_Mask, Rewards.Instance.Box, m_SystemTips, m_Confirm, m_Loading, m_ShopLoading, .. LastingWindows])
        {
            yield return Wait.EndOfFrame;
            ResManager.Instance.LoadLayout(window.GetType());
        }
    }
}
