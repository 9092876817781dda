/*
 * Drives the lobby's button bar as a player sees it, with a logged-on client and no hall. Tests
 * put delegates into the shared HallButtons map, and Open then names the player and switches the
 * bar to its hall state. From there the bar asks the delegates again as frames pass, so a change
 * in a captured variable shows after some steps. The map and the settings are global, so whatever
 * a test changes must be in place before Open.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

public sealed class ButtonBarTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();
    private readonly HallLoginUI_Btns2 m_Bar = new();

    private static Dictionary<string, Func<HallBtnState>> States => GlobalHallUIMgr.Instance.HallButtons;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Offers_show_while_the_site_tells_of_them_and_follow_their_feature()
    {
        var left = "9 s";
        // The delegate captures left, so clearing that variable later is enough to hide the
        // button.
        States["Funds"] = () => new(left.Length > 0, IsNew: true, left);
        // A plain new() yields a hidden button, whereas the Well test names some other arguments
        // and gets a shown one.
        States["MonthCard"] = static () => new();
        // Two promotions compete for one button, and the later entry gives the text. Type 99 has
        // no button and must not disturb the others.
        SiteNews.Instance.ActivityList =
        [
            Of(WebActivityType.Promotion, "Old sale"),
            Of(WebActivityType.Promotion, "New sale"),
            Of(WebActivityType.Funds, ""),
            Of((WebActivityType)99, "?"),
        ];
        Open();

        Assert.True(IsShown("Funds") && IsShown("PromotionActivity"));
        Assert.False(IsShown("MonthCard") || IsShown("FirstRecharge") || IsShown("ActivityGift"));
        Assert.Equal(["New sale"], m_Client.Player.Texts("Offers/PromotionActivity"));
        Assert.Contains("9 s", m_Client.Player.Texts("Offers/Funds"));
        Assert.NotNull(m_Client.Stage.Find("Funds/Warning"));

        left = "";
        m_Client.Step(60);
        Assert.False(IsShown("Funds") || IsShown("MonthCard"));
    }

    [Fact]
    public void A_feature_brings_a_button_that_the_layout_does_not_know()
    {
        var wishes = 0;
        States["Well"] = () => new(IsNew: wishes == 0, Icon: "gifts", Title: "Lobby_Shop", Click: () => wishes++);
        Open();
        Assert.Equal(
            [StringTable.Instance.GetString("Lobby_Shop")],
            m_Client.Player.Texts("Offers/Well").Where(static text => text.Length > 0)
        );
        Assert.NotNull(m_Client.Stage.Find("Well/Warning"));

        m_Client.Player.Tap("Offers/Well");
        m_Client.Step(60);
        Assert.Equal(1, wishes);
        Assert.Null(m_Client.Stage.Find("Well/Warning"));
    }

    [Fact]
    public void Without_the_master_switch_four_buttons_are_away_whatever_else_is_on()
    {
        ServerSetting.Instance.ShowKeFu = false;
        Open();
        Assert.DoesNotContain(true, new[] { "ShareDay", "Promoter", "Rank", "AboutOur" }.Select(IsShown));
        Assert.True(IsShown("Sign") && IsShown("Friend"));
    }

    private static SActivityInfo Of(WebActivityType type, string title) =>
        new(default, default, title, "", "", false, 0, type);

    private void Open()
    {
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { NickName = "Nemo" });
        m_Bar.SetBtnUIStatue(WindBtnStatue.HallBtn_Mian);
        m_Client.Step(2);
    }

    /// <summary>
    /// Single makes a missing or doubled button throw, so false means that the button exists but is
    /// hidden.
    /// </summary>
    private bool IsShown(string button) =>
        m_Bar.m_BaseWndObject!.All<PushButton>().Single(one => one.Node.Name == button).Node.Shown;
}
