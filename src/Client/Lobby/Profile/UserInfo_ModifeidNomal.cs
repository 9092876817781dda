/*
 * Lets the player change his name, gender and the visibility of his location. The constructor
 * wires the widgets, and RefreshUI copies the role's current values into them. Name and gender go
 * through ChangePrice, whose Pay receives the sending method as a callback; the button then awaits
 * the matching reply. The location box has no such step and sends its new state directly.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>Page on which the player changes his name and gender, and whether others see his location.</summary>
public sealed class UserInfo_ModifeidNomal
{
    private const float TipSeconds = 1;

    [At("ModifiedNickName/Input")] private readonly TextField m_NickNameInput = null!;
    [At("ModifiedNickName/Btn")] private readonly PushButton m_Rename = null!;
    [At("ModifiedNickName/Price")] private readonly Node m_NamePrice = null!;
    [At("ModifiedSex/bg")] private readonly PushButton m_Switch = null!;
    [At("ModifiedSex/bg/Btn")] private readonly Node m_SexBtn = null!;
    [At("ModifiedSex/bg/male")] private readonly Node m_MaleTrans = null!;
    [At("ModifiedSex/bg/female")] private readonly Node m_FeMaleTrans = null!;
    [At("ModifiedSex/Price")] private readonly Node m_SexPrice = null!;
    [At("Address")] private readonly CheckBox m_Address = null!;
    [At("OldName")] private readonly Label m_OldName = null!;

    public UserInfo_ModifeidNomal(Node page)
    {
        Lookup.Bind(this, page);
        m_Rename.Clicked += ModifeidNickName;
        // Submitting the field clicks the button, so both ways pass through the checks in
        // ModifeidNickName.
        m_NickNameInput.Submitted += _ => m_Rename.Click();
        m_Switch.Clicked += () => ChangePrice.OfGender.Pay(ChangeGender);
        m_Address.Changed += static isShown => Info.SendIsShowIpAddress(isShown);
    }

    private static RoleInfo Info => PlayerRole.Instance.RoleInfo;

    public void Clear() => m_NickNameInput.Text = "";

    /// <summary>
    /// Shows the current values. The input field is cleared once a new name has arrived; until then it keeps what the
    /// player has typed.
    /// </summary>
    public void RefreshUI()
    {
        var me = Info.RoleMe;
        // The label still holds the name of the previous refresh, so a difference means that the
        // name has changed since. The comparison has to come before the label is overwritten, or
        // the two would always match and the typed text would stay.
        if (m_OldName.Text != me.GetNickName())
            m_NickNameInput.Text = "";
        m_OldName.Text = me.GetNickName();
        // GetGender is true for female. The switch's button is moved onto the marker of that side.
        var side = me.GetGender() ? m_FeMaleTrans : m_MaleTrans;
        m_SexBtn.Place = side.Place;
        m_SexBtn.SetSprite("Icon", me.GetGender() ? "female" : "male");
        m_Address.IsTicked = me.IsShowIpAddress();
        ChangePrice.OfName.Show(m_NamePrice);
        ChangePrice.OfGender.Show(m_SexPrice);
    }

    private void ChangeGender()
    {
        var isSent = Info.ChangeGender();
        m_Switch.Await<LC_Cmd_ChangeRoleGender>(isSent, ButtonVerbs.Moment, Request.ShortPatience);
    }

    /// <summary>
    /// An empty or unchanged name only brings up a tip. If CheckNickName returns false, this method
    /// ends without a payment or a request.
    /// </summary>
    private void ModifeidNickName()
    {
        // SendName captures this text, so the name sent is the one checked here, even if the field
        // changes before the callback runs.
        var name = m_NickNameInput.Text;
        if (name.Length == 0)
            GlobalHallUIMgr.Instance.Tip("EC_NickName_StringError", TipSeconds);
        else if (name == Info.RoleMe.GetNickName())
            GlobalHallUIMgr.Instance.Tip("EC_NickName_IsExists", TipSeconds);
        else if (Info.CheckNickName(name))
            ChangePrice.OfName.Pay(SendName);

        void SendName()
        {
            var isSent = Info.ChangeNickName(name);
            m_Rename.Await<LC_Cmd_ChangeRoleNickName>(isSent, ButtonVerbs.Moment);
        }
    }
}
