/*
 * Copies the player's role into the widgets of the profile page. The constructor only binds them,
 * so RefreshUI has to be called before they show the player, and again after a change to the role.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>Shows the player's avatar, name, gender, ID, level and charm.</summary>
public sealed class UserInfo_Show
{
    [At("Head/Texture")] private readonly Photo m_HeadTexture = null!;
    [At("Who/SexSprite")] private readonly Sprite m_SexTextrue = null!;
    [At("Who/NickName")] private readonly Label m_NickNameLabel = null!;
    [At("Number/GameID")] private readonly Label m_GameIdLabel = null!;
    [At("Level/Value")] private readonly Label m_UserLevel = null!;
    [At("meili/Value")] private readonly Label m_UserMeiLi = null!;

    public UserInfo_Show(Node page) => Lookup.Bind(this, page);

    public void RefreshUI()
    {
        var me = PlayerRole.Instance.RoleMe;
        Faces.Show(m_HeadTexture, me.GetFaceID(), me.GetUserID());
        m_SexTextrue.Name = me.GetGender() ? "IconWomen" : "IconMan";
        m_NickNameLabel.Text = me.GetNickName();
        m_GameIdLabel.Text = StringTable.Instance.GetString("Profile_Number", me.GetGameID());
        m_UserLevel.Text = $"{me.GetLevel()}";
        // Charm comes from RoleCharm, not from the role object. N0 groups the digits by the
        // current culture: 1234567 reads 1,234,567 in US English.
        m_UserMeiLi.Text = $"{RoleCharm.GetCharmValue():N0}";
    }
}
