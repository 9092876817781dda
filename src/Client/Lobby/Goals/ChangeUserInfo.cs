/*
 * Fills a form from the player's current data and sends back only what differs from it. A new name
 * goes through a check and ChangePrice as soon as it is submitted, while gender and location are
 * compared with the stored values in OnClose. The buttons for password and phone also run OnClose
 * before they lead to another page, so pending choices are not lost on that way.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Profile;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>
/// Form for the player's name, gender, and whether others see his location. A new name is requested at once; the other
/// two are sent when he closes the form, so that trying them out costs nothing.
/// </summary>
[Layout("HallRes/UI/", "InformationForm")]
public sealed class ChangeUserInfo : BaseWnd
{
    private const float TipSeconds = 1;
    private const int Woman = 1;

    [At("Name")] private readonly TextField m_Name = null!;
    [At("Rename")] private readonly PushButton m_Rename = null!;
    [At("Gender")] private readonly Node m_GenderTabs = null!;
    [At("Address")] private readonly CheckBox m_Address = null!;
    [At("Password")] private readonly PushButton m_Password = null!;
    [At("Phone")] private readonly PushButton m_Phone = null!;
    private Tabs m_Gender = null!;

    protected override bool IsPopUp => true;

    private static RoleInfo Info => PlayerRole.Instance.RoleInfo;

    protected override void InitAndBindEvent()
    {
        var me = Info.RoleMe;
        m_Name.Text = me.GetNickName();
        // GetGender is true for a woman, which corresponds to the second tab. OnClose turns the
        // tab back into a bool by the same rule, so the tab order and Woman belong together.
        var gender = me.GetGender() ? Woman : 0;
        m_Gender = new(m_GenderTabs.Children) { Chosen = gender };
        m_Address.IsTicked = me.IsShowIpAddress();
        m_Rename.Clicked += Rename;
        // Submitting the text field clicks the button, so both ways run the same Rename.
        m_Name.Submitted += _ => m_Rename.Click();
        // The password button needs the server's permission and is hidden from players who logged
        // on through the chat app.
        m_Password.Node.Shown =
            ServerSetting.Instance.IsShowSystem(GameSystem.UserInfoModified)
            && GlobalHallUIMgr.Instance.logonType != LogonRequests.ByChatApp;
        m_Password.Clicked += () => GoTo(curPanelType.ModifiedPassWord);
        m_Phone.Clicked += () => GoTo(curPanelType.ModifiedBindPhone);
    }

    protected override void OnClose()
    {
        // The controls are read before the base class closes the window. An unchanged gender never
        // reaches ChangePrice, and a tab switched there and back counts as unchanged.
        var isWoman = m_Gender.Chosen == Woman;
        if (isWoman != Info.RoleMe.GetGender())
            ChangePrice.OfGender.Pay(static () => Info.ChangeGender());
        if (m_Address.IsTicked != Info.RoleMe.IsShowIpAddress())
            Info.SendIsShowIpAddress(m_Address.IsTicked);
        base.OnClose();
    }

    private void Rename()
    {
        var name = m_Name.Text;
        if (name.Length == 0)
            Tip("EC_NickName_StringError", TipSeconds);
        else if (Info.CheckNickName(name))
            ChangePrice.OfName.Pay(SendName);

        // Uses the name captured when Rename began, so the name sent is the one that was checked,
        // even if the field is edited before Pay calls back. The button then waits for the hall's
        // reply to this command.
        void SendName()
        {
            var isSent = Info.ChangeNickName(name);
            m_Rename.Await<LC_Cmd_ChangeRoleNickName>(isSent, ButtonVerbs.Moment);
        }
    }

    private void GoTo(curPanelType page)
    {
        OnClose();
        HallRunTimeInfo.Instance.Login_UI?.UserInfo.Open(page);
    }
}
