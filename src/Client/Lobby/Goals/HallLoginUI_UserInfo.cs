/*
 * Writes the player's profile and his game statistics into the nodes of one tab. The constructor
 * binds the nodes and sets up the two statistics pages; after that the object only acts when its
 * owner calls an update method. UpdateUserInfo reads the role's current data, and
 * UpdatePlayerGameDate reads the statistics, which may arrive later. The two are independent and
 * can be called in either order.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>
/// The player's profile: level, title, charm, and his statistics from the fish rooms and the contests.
/// </summary>
public sealed class HallLoginUI_UserInfo
{
    [At("Head/Picture")] private readonly Photo m_HeadTex = null!;
    [At("Name")] private readonly Label m_UINickName = null!;
    [At("Gender")] private readonly Sprite m_Gender = null!;
    [At("Exp")] private readonly Gauge m_ExperienceBg = null!;
    [At("Exp/Level")] private readonly Label m_LevelLabel = null!;
    [At("Title")] private readonly Node m_TitleLine = null!;
    [At("Charm/Value")] private readonly Label m_MeiLiLabel = null!;
    [At("Points/Value")] private readonly Label m_AchievementLabel = null!;
    [At("Address")] private readonly Label m_AddressLabel = null!;
    [At("GameID")] private readonly Label m_GameIDLabel = null!;
    [At("Records/Tabs")] private readonly Node m_GameModelBtn = null!;
    [At("Records/Relax")] private readonly Node m_RelaxObj = null!;
    [At("Records/Match")] private readonly Node m_MatchObj = null!;
    private readonly UserTitle m_UserTitle;

    public HallLoginUI_UserInfo(Node tab)
    {
        // Binding comes first, because the title and the tabs below are built from nodes that it
        // fills in.
        Lookup.Bind(this, tab);
        m_UserTitle = new(m_TitleLine);
        // The enum value is used as the tab's position, so the pages must be listed in the order
        // of GameModel.
        _ = new Tabs(m_GameModelBtn.Children, m_RelaxObj, m_MatchObj) { Chosen = (int)GameModel.Relax_Model };
    }

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void UpdateUserInfo()
    {
        Faces.Show(m_HeadTex, Me.GetFaceID(), Me.GetUserID());
        m_UINickName.Text = Me.GetNickName();
        // GetGender is true for a woman; the sprite names follow from that.
        m_Gender.Name = Me.GetGender() ? "female" : "male";
        m_GameIDLabel.Text = StringTable.Instance.GetString("Profile_Number", Me.GetGameID());
        m_LevelLabel.Text = $"{Me.GetLevel()}";
        m_ExperienceBg.Value = Me.GetCurExperience();
        m_UserTitle.ShowUserCurTitle();
        // N0 writes whole numbers with the group separators of the current culture, so 1234567
        // reads 1,234,567 in English.
        m_MeiLiLabel.Text = $"{RoleCharm.GetCharmValue():N0}";
        m_AchievementLabel.Text = $"{Me.GetAchievementPoint():N0}";
        m_AddressLabel.Text = Me.GetIPAddress();
    }

    /// <summary>
    /// Shows the statistics. Until the hall has sent them, the layout's dashes stay in place of the numbers.
    /// </summary>
    public void UpdatePlayerGameDate()
    {
        if (PlayerRole.Instance.RoleGameData.GetRoleGameData() is not { } data)
            return;
        // Values are matched to rows by position alone. Adding, removing or moving one here
        // requires the same change to the page's rows in the layout: six for the fish rooms, five
        // for the contests below.
        ShowValues(
            m_RelaxObj,
            RoleGameData.GetTimeStrBySec(data.NonMonthGameSec),
            $"{data.RoleCatchFishTotalSum:N0}",
            Money.Record.Write(data.RoleGetGlobelSum),
            Money.Record.Write(data.CatchFishSum_1),
            $"{data.CatchFishSum_3:N0}",
            $"{data.CatchFishSum_19:N0}"
        );
        ShowValues(
            m_MatchObj,
            $"{data.RoleMonthSigupSum:N0}",
            $"{data.RoleMonthRewardSum:N0}",
            $"{data.RoleMonthFirstSum:N0}",
            $"{data.RoleMonthSecondSum:N0}",
            $"{data.RoleMonthThreeSum:N0}"
        );
    }

    /// <param name="values">The values in the order of the page's rows.</param>
    private static void ShowValues(Node page, params ReadOnlySpan<string> values)
    {
        // The first value goes to the page's first child, and so on. A page therefore needs at
        // least as many children as there are values, each with a Value label; further children
        // are left untouched.
        for (var i = 0; i < values.Length; i++)
            page[i].SetText("Value", values[i]);
    }
}
