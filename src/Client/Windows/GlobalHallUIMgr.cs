using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Owns the windows that live across the application's states. Everybody may call it.</summary>
public sealed partial class GlobalHallUIMgr : Singleton<GlobalHallUIMgr>
{
    /// <summary>The lobby, as payments number the places.</summary>
    public const uint LobbyPosition = 250;

    private readonly GlobalSystemTipsUI m_SystemTips = new();
    private readonly ConfirmMessgeWnd m_Confirm = new();
    private readonly LoadingUIWithBg m_Loading = new();
    private readonly ShopLoading m_ShopLoading = new();
    private readonly Mask m_Mask = new();
    private readonly Lifetime m_Life = new();
    private uint m_LastTipsEnd;
    private float m_WaitingTips;

    public uint logonType { get; set; }

    public bool phoneRegister { get; set; }

    public bool isShareToday
    {
        get;
        set
        {
            field = value;
            EventMgr.Instance.Call_ShareDayStateUpdate();
        }
    }

    public uint shareWinGold { get; set; }

    public uint gameShareCount { get; set; }

    public uint dayShareCount { get; set; }

    /// <summary>Where the player is when a payment starts: the number of a fish room or a sub-game, or that of the lobby.</summary>
    public uint payPositionId { get; set; }

    public bool Init()
    {
        StartUpJobs.Instance.Run("GlobalHallUIMgr", LoadTemplates());
        return true;
    }

    public void Update(float delta)
    {
        EndRewardFrame();
        m_SystemTips.Update(delta);
        m_HeadWind.Update();
    }

    /// <summary>
    /// The player leaves a table, or altogether. The facade goes on, and so do the windows that others close: the head bar, what he has not yet taken,
    /// and the boxes that cover a way or ask about it.
    /// </summary>
    public void ShutDown()
    {
        ShutDowNotic();
        ShutDownPayWnd();
        ShutDownSystemTipsUI();
        ShutDownNameCardsUI();
        CloseFishShow();
        CloseSettingWind();
        CloseGiftShopUI();
        ShutDownConfirmMessgeWnd();
        CloseShareDay();
        ShutDownExchangeShop();
        ShutDownRealnameAuth();
    }

    /// <summary>Forgets what belongs to one player's log-on.</summary>
    public void ForgetLogOn()
    {
        (logonType, phoneRegister, isShareToday, shareWinGold, gameShareCount, dayShareCount) = (0, false, false, 0, 0, 0);
        SetShutDownLastBet();
        SetShutDownQuibLastBet();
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

    public void ShutDownSystemTipsUI()
    {
        m_LastTipsEnd = 0;
        m_SystemTips.ShutDown();
    }

    public void UpdateSystemTipsUITime(float seconds) => m_SystemTips.UpdateSystemTime(seconds);

    public void ShowBrollaTipsUI(string text, float seconds, bool mask) => m_SystemTips.ShowBrollaTips(text, seconds, mask);

    public void ShowToUpgrade(uint level, float seconds, uint rewardId) => m_SystemTips.ShowToUpgrade(level, seconds, rewardId);

    public void ShowFinishTips(uint id, float seconds, uint kind) => m_SystemTips.ShowFinishTips(id, seconds, kind);

    public void ShowConfirmMessgeWnd(DialogParams dialogParams)
    {
        m_Confirm.OpenUI(OpenUIStyle.None);
        m_Confirm.RefresUI(dialogParams);
    }

    public void ShutDownConfirmMessgeWnd() => m_Confirm.ShutDown();

    public void ShowLoadingUIWithBg() => m_Loading.OpenUI(OpenUIStyle.None);

    public void ShutDownLoadingUIWithBg() => m_Loading.CloseUI(null, CloseUIStyle.None);

    public void ShowShopLoading()
    {
        if (!m_ShopLoading.IsShow())
            m_ShopLoading.OpenUI(OpenUIStyle.None);
    }

    public void CloserShopLoading() => m_ShopLoading.ShutDown();

    public void ShowMask(bool bSHow, int depth) => m_Mask.Show(bSHow, depth);

    /// <summary>Pictures and layouts are read one a frame, so that neither a frame of the start nor the first opening of a window is long.</summary>
    private IEnumerable<Wait> LoadTemplates()
    {
        LoadHeadTextTure();
        foreach (var window in (BaseWnd[])[m_Mask, m_HeadWind, m_TipBox_0, m_SystemTips, m_Confirm, m_Loading, m_ShopLoading, m_ReconnectOrLogon, m_ChangeNickName])
        {
            yield return Wait.EndOfFrame;
            ResManager.Instance.LoadLayout(window.GetType());
        }
    }
}
