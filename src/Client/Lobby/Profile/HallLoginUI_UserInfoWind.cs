using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Bags;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.Profile.curPanelType;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// The player's own window: his profile and bag, and pages on which he changes his avatar, name, gender, password and
/// phone.
/// </summary>
[Layout("HallRes/UI/", "UserInfoWind")]
public sealed class HallLoginUI_UserInfoWind : BaseWnd
{
    private const int ShownDigits = 7;

    private static readonly curPanelType[] m_TabPages = [ModifiedNormal, ModifiedPassWord, ModifiedBindPhone];

    [At("UserInfo")] private readonly Node m_UserInfoPanle = null!;
    [At("UserInfo/Head")] private readonly PushButton m_Head = null!;
    [At("UserInfo/Modify")] private readonly PushButton m_Modify = null!;
    [At("UserInfo/Number/Copy")] private readonly PushButton m_Copy = null!;
    [At("UserInfo/Close")] private readonly PushButton m_Close = null!;
    [At("ChangeHead")] private readonly Node m_ChangeHeadPanel = null!;
    [At("ChangeHead/BtnClose")] private readonly PushButton m_CloseHead = null!;
    [At("Modified")] private readonly Node m_ModifiedPnael = null!;
    [At("Modified/BtnClose")] private readonly PushButton m_CloseModified = null!;
    [At("Modified/Btns")] private readonly Node m_Btns = null!;
    [At("Modified/ModifiedNormal")] private readonly Node m_ModifiedNormalPanel = null!;
    [At("Modified/ModifiedPassWord")] private readonly Node m_ModifiedPassWordPanel = null!;
    [At("Modified/BindPhone")] private readonly Node m_BindPhonePanel = null!;
    [At("Modified/BindPhoneSucess")] private readonly Node m_BindPhoneSucessPanle = null!;
    [At("Modified/BindPhoneSucess/LabelPhone")] private readonly Label m_PhoneNumber = null!;
    private UserInfo_ModifeidNomal m_NomalScript = null!;
    private UserInfo_PassWord m_PassWordScript = null!;
    private Tabs m_Tabs = null!;
    private bool m_IsOpenForOnePage;

    protected override bool IsPopUp => true;

    private static tagRoleAddressInfo? Entity => PlayerRole.Instance.EntityManager.GetRoleEntityInfo();

    /// <param name="isgettobindphone">True to open the page for binding a phone, false for the profile. Until the hall
    /// has sent the player's personal data, the profile is opened in both cases.</param>
    public void InitGameOnject(bool isgettobindphone)
    {
        var canBindPhone = isgettobindphone && Entity is not null;
        Open(canBindPhone ? ModifiedBindPhone : UserInfo);
    }

    /// <summary>
    /// Opens the window with the given page. If that isn't the profile, closing the page closes the whole window.
    /// </summary>
    public void Open(curPanelType page)
    {
        m_IsOpenForOnePage = page != UserInfo;
        OpenUI(OpenUIStyle.ScaleFade);
        ChangeToPanle(page);
    }

    public void ChangeToPanle(curPanelType page)
    {
        // If the player has already bound a phone, another page shows its number.
        if (page == ModifiedBindPhone && PhoneBinding.BoundPhone is { } phone)
        {
            var digits = phone.ToString(CultureInfo.InvariantCulture);
            m_PhoneNumber.Text = digits[..ShownDigits] + "****";
            page = ModifiedBindPhoneSuceess;
        }
        m_UserInfoPanle.Shown = page == UserInfo;
        m_ChangeHeadPanel.Shown = page == ChangeHead;
        // The frame around the pages below, which come last in curPanelType.
        m_ModifiedPnael.Shown = page >= ModifiedNormal;
        m_ModifiedNormalPanel.Shown = page == ModifiedNormal;
        m_ModifiedPassWordPanel.Shown = page == ModifiedPassWord;
        m_BindPhonePanel.Shown = page == ModifiedBindPhone;
        m_BindPhoneSucessPanle.Shown = page == ModifiedBindPhoneSuceess;
        // The page of a bound phone belongs to the same tab as the one for binding it. Pages without a tab choose the
        // first one.
        var tabPage = page == ModifiedBindPhoneSuceess ? ModifiedBindPhone : page;
        var tab = Array.IndexOf(m_TabPages, tabPage);
        m_Tabs.Chosen = Math.Max(0, tab);
        if (page != ModifiedNormal)
            return;
        m_NomalScript.Clear();
        m_PassWordScript.Clear();
    }

    protected override void InitAndBindEvent()
    {
        var profile = new UserInfo_Show(m_UserInfoPanle);
        var faces = new UserInfo_ChangeHead(m_ChangeHeadPanel);
        m_NomalScript = new(m_ModifiedNormalPanel);
        var bag = new UserInfo_Bag(m_UserInfoPanle, () => ChangeToPanle(ModifiedNormal));
        m_PassWordScript = new(m_ModifiedPassWordPanel, PlayerRole.Instance.RoleInfo.ResetAccountPassword);
        var binding = new UserInfo_BindPhone(m_BindPhonePanel);
        binding.Done += () => ChangeToPanle(ModifiedBindPhone);

        BindButtons();
        Follow<tagRoleChangeEvent>(() =>
        {
            profile.RefreshUI();
            m_NomalScript.RefreshUI();
        });
        Follow<ChangeHeadIconEvent>(faces.RefreshHead);
        Follow<tagItemChangeEvent>(() =>
        {
            bag.RefreshBagItem();
            m_NomalScript.RefreshUI();
        });
        Hear<PasswordChanged>(_ => GoBack());
    }

    private void BindButtons()
    {
        m_Tabs = new(m_Btns.Children);
        m_Tabs.Changed += tab => ChangeToPanle(m_TabPages[tab]);
        var password = m_Btns.At("AccoutPassword");
        password.Shown = ServerSetting.Instance.IsShowSystem(GameSystem.UserInfoModified);
        password.Need<PushButton>().IsEnabled = GlobalHallUIMgr.Instance.logonType != LogonRequests.ByChatApp;

        m_Head.Clicked += () => ChangeToPanle(ChangeHead);
        m_Modify.Clicked += () => ChangeToPanle(ModifiedNormal);
        m_Copy.Clicked += static () => NativeInterface.CopyToClipboard($"{PlayerRole.Instance.RoleMe.GetGameID()}");
        m_Close.Clicked += OnClose;
        m_CloseHead.Clicked += GoBack;
        m_CloseModified.Clicked += GoBack;
    }

    private void GoBack()
    {
        if (m_IsOpenForOnePage)
            OnClose();
        else
            ChangeToPanle(UserInfo);
    }
}
