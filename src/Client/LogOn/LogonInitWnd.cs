using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.LogOn.LogonInitWndBtnType;

namespace Dorvane.Client.LogOn;

/// <summary>
/// The first screen. One large button leads into the hall, and small ones lead to the other methods of logging on.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget0")]
public sealed class LogonInitWnd : LogonWnd
{
    /// <summary>How long a player can log on by phone without a new code.</summary>
    private static readonly TimeSpan m_PhoneTrust = TimeSpan.FromDays(30);

    [At("AllBtns")] private readonly Node m_AllBtns = null!;
    [At("AllBtns/Right")] private readonly Grid m_Ways = null!;
    [At("AllBtns/More")] private readonly Grid m_MoreWays = null!;
    [At("AllBtns/Bottom/vertext")] private readonly Label m_Vertext = null!;
    [At("AllBtns/Welcome")] private readonly Label m_Welcome = null!;
    [At("AllBtns/Hint")] private readonly Label m_Hint = null!;
    private readonly Dictionary<LogonInitWndBtnType, PushButton> m_Buttons = [];
    private readonly LanguageList m_Languages = new();
    private bool m_IsAgree = true;

    protected override PanleLayer Layer => PanleLayer.Normal;

    private static ServerSetting Setting => ServerSetting.Instance;

    private static bool IsKnown => Remembered.AccountInfo.UID.Length > 0;

    public override void Open()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        else
            ShowWays();
    }

    /// <summary>Clicks the large button. Called when the player presses Enter.</summary>
    public void OnEnter()
    {
        if (m_BaseWndObject is null)
            return;
        var guest = m_Buttons[BtnLogon_Guest];
        var largeButton = guest.Node.Shown ? guest : m_Buttons[BtnStartGame];
        largeButton.Click();
    }

    protected override void InitAndBindEvent()
    {
        ThirdLogon.Instance.m_blogon = false;
        m_Buttons.Clear();
        foreach (var button in m_AllBtns.All<PushButton>())
            if (Enum.TryParse<LogonInitWndBtnType>(button.Node.Name, out var type))
            {
                m_Buttons.Add(type, button);
                button.Clicked += () => OnBtnClick(type);
            }
        m_Languages.Init(m_Buttons[BtnLang].Node);
        m_Vertext.Text = $"{SceneObjMgr.Instance.m_VerText}_{Setting.ResVersion}_3";
        ShowAgreement();
        ShowWays();
    }

    private void ShowAgreement() => m_Buttons[BtnBeAgree].Node.At("Selected").Shown = m_IsAgree;

    private void ShowWays()
    {
        var hasService = Setting.ShowKeFu;
        var allowsAccounts = Setting.IsShowSystem(GameSystem.AccountLogon);
        var allowsGuests = Setting.ReadServerConfig("guest", false);
        (LogonInitWndBtnType Button, bool IsShown)[] buttons =
        [
            (BtnAboutOur, hasService && Setting.IsShowSystem(GameSystem.KeFu)),
            (BtnLogon_Phone_Resgiter, hasService && Setting.IsShowSystem(GameSystem.PhoneRegister)),
            (BtnLogon_Account_Resgiter, Setting.IsShowSystem(GameSystem.AccountRegister)),
            (BtnLogon_Account, allowsAccounts),
            // Before the first log-on, there is no account to choose.
            (BtnLogonChangeAccout, allowsAccounts && GlobalLogon.Instance.AccountList.AccountInfoList.Count > 0),
            (BtnLogon_Guest, allowsGuests),
            // Both buttons log on a remembered player at once, so only one of them is shown.
            (BtnStartGame, !allowsGuests),
            (BtnLogon_Facebook, SDKFacebook.Instance.Service.IsAvailable),
            (BtnLogon_Google, SDKGoogle.Instance.Service.IsAvailable),
            (BtnLogon_WeiXin, SDKMgr.Instance.AndroidObj is not null),
        ];
        foreach (var (button, isShown) in buttons)
            m_Buttons[button].Node.Shown = isShown;

        Centre(m_Ways);
        Centre(m_MoreWays);
        m_Welcome.Text = StringTable.Instance.GetString(IsKnown ? "Logon_WelcomeBack" : "Logon_Welcome");
        m_Hint.Text = HintFor(allowsGuests);
    }

    /// <summary>Returns as whom the large button logs the player on; empty if he has to register first.</summary>
    private static string HintFor(bool allowsGuests)
    {
        if (IsKnown)
            return StringTable.Instance.GetString("Logon_AsPlayer", PlayerNames.Of(Remembered.AccountInfo.UID));
        return allowsGuests ? StringTable.Instance.GetString("Logon_AsGuest") : "";
    }

    private static void Centre(Grid row)
    {
        row.Reposition();
        row.Node.Place = row.Node.Place with { X = -row.Extent.X / 2 };
    }

    private void OnBtnClick(LogonInitWndBtnType type)
    {
        var needsAgreement = type is BtnLogon_Facebook or BtnLogon_Google or BtnLogon_Guest;
        if (needsAgreement && !m_IsAgree)
        {
            TellAgreement();
            return;
        }
        // While the servers are being maintained, shows the notice instead.
        if (NeedsServers(type) && MainTainNotice.Instance.IsShwoNotice())
            return;
        CarryOut(type);
        if (type != BtnLang)
            m_Languages.Hide();
    }

    private static bool NeedsServers(LogonInitWndBtnType type) =>
        type
            is BtnStartGame
                or BtnLogon_Account_Resgiter
                or BtnLogon_Phone_Resgiter
                or BtnLogon_Account
                or BtnLogon_Phone
                or BtnLogon_Facebook
                or BtnLogon_WeiXin
                or BtnLogon_Google;

    private void CarryOut(LogonInitWndBtnType type)
    {
        switch (type)
        {
            case BtnBeAgree:
                m_IsAgree = !m_IsAgree;
                ShowAgreement();
                if (!m_IsAgree)
                    TellAgreement();
                break;
            case BtnShowAgreemnet:
                Browse("agreement.html");
                break;
            case BtnPrivacyPolicy:
                Browse("PrivacyPolicy.html");
                break;
            case BtnAboutOur:
                GlobalHallUIMgr.Instance.ShowAboutOurWnd();
                break;
            case BtnLang:
                m_Languages.Toggle();
                break;
            case BtnLogon_Account_Resgiter:
                GoTo(LogonWnd_Status.LogonWnd_Resgiter);
                break;
            case BtnLogon_Phone_Resgiter:
                GoTo(LogonWnd_Status.LogonWnd_phoneRegister);
                break;
            default:
                LogOnBy(type);
                break;
        }
    }

    private void LogOnBy(LogonInitWndBtnType type)
    {
        switch (type)
        {
            case BtnStartGame or BtnLogon_Guest:
                StartGame(isGuest: type == BtnLogon_Guest);
                break;
            case BtnLogon_Phone:
                if (IsTrustedPhone())
                    LogOnAsRemembered();
                else
                    Leave(LogonWnd_Status.LogonWnd_phoneRegister);
                break;
            case BtnLogon_Account:
                Leave(LogonWnd_Status.LogonWnd_Account);
                break;
            case BtnLogonChangeAccout:
                Leave(LogonWnd_Status.LogonChangeAccout);
                break;
            case BtnLogon_Facebook:
                SDKFacebook.Instance.Login(ShutDown);
                break;
            case BtnLogon_Google:
                SDKGoogle.Instance.Login(ShutDown);
                break;
            case BtnLogon_WeiXin:
                if (ChatAppFile.Read() is { } openid)
                    Logic?.OnHandleLogonResult(openid, "");
                else
                    NativeInterface.WeiXinLogin();
                break;
        }
    }

    /// <summary>Called when the player has pressed the large button, which leads into the hall.</summary>
    private void StartGame(bool isGuest)
    {
        if (HasUnreadAccounts())
        {
            var question = StringTable.Instance.GetString("Logon_Unread");
            GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.BeginAnew, roomId: 0, exData: 0);
        }
        else if (isGuest)
        {
            GlobalEffectMgr.Instance.ShowLoadingMessage();
            Logic?.GuestLogon();
        }
        else if (IsKnown && Setting.IsShowSystem(GameSystem.AccountLogon))
            LogOnAsRemembered();
        else
            GoTo(LogonWnd_Status.LogonWnd_Resgiter);
    }

    /// <summary>
    /// True if no account is remembered, but an account file couldn't be read, for example because another program had
    /// it open. The player must be warned before he starts with a new account.
    /// </summary>
    private static bool HasUnreadAccounts()
    {
        if (!IsKnown)
            Remembered.LoadAccountData();
        return !IsKnown && AccountData.HasUnread;
    }

    private static void TellAgreement()
    {
        var seconds = StringTable.Instance.GetStringShowTime("Not_Agree_useragreement", out var text);
        GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, seconds, false);
    }

    /// <summary>
    /// Opens a page of the web site. If no browser opens, a window shows a summary of the pages instead.
    /// </summary>
    private static void Browse(string page)
    {
        if (!RunningClient.Current.Host.Device.Browse($"{Setting.Website}/{page}"))
            GoTo(LogonWnd_Status.LogonUserAgreement);
    }

    /// <summary>
    /// True if the remembered account is a phone number and the first log-on here is less than
    /// <see cref="m_PhoneTrust"/> ago. The player needs no new code then.
    /// </summary>
    private static bool IsTrustedPhone()
    {
        var text = RunningClient.Current.Host.Preferences.Get(LogonLogic.FirstLogonKey);
        if (!long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var firstLogon))
            return false;
        if (LogonLogic.LocalTicks - firstLogon < m_PhoneTrust.Ticks)
            return Utility.IsMobilePhone(Remembered.AccountInfo.UID);
        // The time is over: the next log-on starts it again.
        LogonLogic.ForgetFirstLogon();
        return false;
    }

    private void LogOnAsRemembered()
    {
        ShutDown();
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        Logic?._Logon(Remembered.Refresh());
    }
}
