/*
 * Runs a window of five tabs and pages, both indexed by Acoount_MgrUI_Type, so the layout's
 * numbering must match the order of that enum. ShowAccount_MgrUI stores the wanted page and opens
 * the window; InitAndBindEvent then builds the tabs and hands the password and phone pages to
 * helper objects. The real name and address pages are handled here, by Certify and SaveAddress.
 * ShowEntity redraws from the player's stored record when it changes or a phone binding is
 * answered.
 */
using System.Globalization;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.Profile.Acoount_MgrUI_Type;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// Account settings: passwords, phone, real name, and the address to which prizes are sent. Nothing in the client opens
/// this window.
/// </summary>
[Layout("HallRes/UI/", "Account_MgrUI")]
public sealed class Account_MgrUI : BaseWnd
{
    private const float TipSeconds = 1;
    /// <summary>
    /// Must equal the number of values in Acoount_MgrUI_Type, whose values index both node arrays.
    /// </summary>
    private const int Tabs = 5;

    [At("0")] private readonly PushButton m_Close = null!;
    [At("Tab{0}", Tabs)] private readonly Node[] m_MgrBtn = null!;
    [At("Page{0}", Tabs)] private readonly Node[] m_Pages = null!;
    [At("Page2/Phone")] private readonly Label m_Phone = null!;
    [At("Page3/Name")] private readonly TextField m_Name = null!;
    [At("Page3/Identity")] private readonly TextField m_Identity = null!;
    [At("Page3/Confirm")] private readonly PushButton m_Certify = null!;
    [At("Page3/Certified")] private readonly Node m_Certified = null!;
    [At("Page4/Name")] private readonly TextField m_Receiver = null!;
    [At("Page4/Address")] private readonly TextField m_Address = null!;
    [At("Page4/Confirm")] private readonly PushButton m_SaveAddress = null!;
    /// <summary>
    /// Qualified because the constant Tabs hides the type's name in this class.
    /// </summary>
    private Windows.Tabs m_Tabs = null!;
    private Acoount_MgrUI_Type m_MgrUITyp;

    protected override bool IsPopUp => true;

    private static PlayerRole Player => PlayerRole.Instance;

    private static bool HasPhone => PhoneBinding.BoundPhone is not null;

    /// <summary>Opens the window with the given page. If it is already open, nothing changes.</summary>
    public void ShowAccount_MgrUI(Acoount_MgrUI_Type page)
    {
        // Set before OpenUI because InitAndBindEvent chooses the first tab from it.
        m_MgrUITyp = page;
        if (!IsShow())
            OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += OnClose;
        _ = new UserInfo_PassWord(m_Pages[(int)PasswordMgr_UI], Player.RoleInfo.ResetAccountPassword);
        _ = new UserInfo_PassWord(m_Pages[(int)Phone_Password], Player.RoleInfo.ChangeSecPassword);
        m_Tabs = new(m_MgrBtn, m_Pages) { Chosen = (int)m_MgrUITyp };
        var binding = new BindMobile(m_Pages[(int)BindMobile_UI]);
        // BindMobile's constructor subscribes to Done first, so the password is remembered before
        // the page changes. The move is needed because ShowEntity hides the binding tab once a
        // phone is bound.
        binding.Done += () => m_Tabs.Chosen = (int)Phone_Password;
        m_Certify.Clicked += Certify;
        m_SaveAddress.Clicked += SaveAddress;
        Follow<tagEntityChangeEvent>(ShowEntity);
        Hear<BindTelphoneResult>(_ => ShowEntity());
    }

    /// <summary>
    /// Shows what the hall knows about the player. Of the two tabs about the phone, only the one that he needs is
    /// shown: to bind a phone, or to change its password.
    /// </summary>
    private void ShowEntity()
    {
        m_MgrBtn[(int)PasswordMgr_UI].Shown = !SDKMgr.Instance.IS_SDK_CHANNEL && !ThirdLogon.Instance.m_blogon;
        m_MgrBtn[(int)BindMobile_UI].Shown = !HasPhone;
        m_MgrBtn[(int)Phone_Password].Shown = HasPhone;
        // Without a record HasPhone is false too, so the lines above have already offered the tab
        // for binding.
        if (Player.EntityManager.GetRoleEntityInfo() is not { } record)
            return;
        // The check also protects HideMiddle, which can't shorten a number such as 0.
        m_Phone.Text = HasPhone ? HideMiddle(record.Phone) : "";
        // Takes both values: with only a name or only an identity number, the form stays visible.
        m_Certified.Shown = record is { Name.Length: > 0, IdentityID.Length: > 0 };
        m_Certify.Node.Shown = !m_Certified.Shown;
        m_Identity.Node.Shown = !m_Certified.Shown;
        m_Name.Node.Shown = !m_Certified.Shown;
        var hasAddress = record is { EntityItemUseName.Length: > 0, EntityItemUseAddres.Length: > 0 };
        // Without a complete address the fields are left alone, so a refresh doesn't erase what
        // the player is typing.
        if (hasAddress)
        {
            m_Receiver.Text = record.EntityItemUseName;
            m_Address.Text = record.EntityItemUseAddres;
        }
    }

    /// <summary>Writes a phone number with only its first three and last two digits.</summary>
    private static string HideMiddle(ulong phone)
    {
        // For example, 12345678901 becomes 123****01: always four asterisks, however many digits
        // are hidden. Fewer than three digits would throw.
        var digits = phone.ToString(CultureInfo.InvariantCulture);
        return digits[..3] + "****" + digits[^2..];
    }

    /// <summary>
    /// Checks only that both fields are filled. The form disappears later, when ShowEntity finds
    /// both values in the record.
    /// </summary>
    private void Certify()
    {
        if (m_Name.Text.Length == 0)
        {
            Tip("EC_Verification_NameError", TipSeconds);
            return;
        }
        if (m_Identity.Text.Length == 0)
        {
            Tip("EC_Verification_NameError2", TipSeconds);
            return;
        }
        var isSent = Player.RoleOperate.OnRealNameVerification(m_Name.Text, m_Identity.Text);
        m_Certify.Await<LC_Cmd_RealNameVerification>(isSent);
    }

    private void SaveAddress()
    {
        if (m_Receiver.Text.Length == 0)
        {
            Tip("Ec_Change_Address_Failed", TipSeconds);
            return;
        }
        if (m_Address.Text.Length == 0)
        {
            Tip("Ec_Change_Address_Failed1", TipSeconds);
            return;
        }
        // Name and address are separate requests; the address is sent only if the one for the name
        // returned true.
        var isNameSent = Player.EntityManager.ChangeRoleEntityEntityItemUseName(m_Receiver.Text);
        if (isNameSent)
            Player.EntityManager.ChangeRoleEntityEntityItemUseAddress(m_Address.Text);
    }
}
