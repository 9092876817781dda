/*
 * Checks the profile window, where a player changes his name, gender, password and phone, and the
 * bag with the windows that its items open. A test fills the bag with Hold, opens a page, taps or
 * types as a player would, and then compares the commands that were sent with what the screen
 * shows. The client only asks: the screen changes when the test delivers the hall's reply with
 * Receive. Tap and Pull step the client first, because windows and buttons need some steps before
 * they react.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Bags;
using Dorvane.Client.Lobby.Profile;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>The player's profile, and the items in his bag.</summary>
public sealed class ProfileTests : IDisposable
{
    private const uint Horn = 801;
    private const uint Bowl = 1700;

    private readonly TestRole m_Player = new(new()
    {
        dwUserID = 7,
        NickName = "Nemo",
        dwFaceID = 2,
        VipLevel = 2,
        dwGlobeNum = 5_000_000,
    });
    private readonly HallLoginUI_UserInfoWind m_Window = new();

    public ProfileTests()
    {
        ((ScriptedWeb)m_Player.Client.Host.Web).Answer = static _ => new("{}"u8.ToArray());
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity());
    }

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void What_is_typed_stays_until_the_new_name_is_there_and_a_refused_gender_never_shows()
    {
        // The thing that a change of gender uses up is in the bag, so the tap sends the command
        // without a question about the price.
        Hold((803, 1));
        m_Window.Open(curPanelType.ModifiedNormal);
        Field("ModifiedNickName/Input").Text = "Ned";
        Tap("ModifiedSex/bg");
        Assert.True(m_Player.FindSent<CL_Cmd_ChangeRoleGender>().bGender);
        // A change of gold has nothing to do with the form, but it refreshes the window. The typed
        // name must survive that, and the knob must still show the old gender, since no reply has
        // come.
        m_Player.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 10 });
        Assert.Equal("Ned", Field("ModifiedNickName/Input").Text);
        Assert.True(Knob.X < 0);

        // Only these replies move the knob and clear the field.
        m_Player.Receive(CMD_LC_ChangeRoleGender, new LC_Cmd_ChangeRoleGender { bGender = true });
        m_Player.Receive(CMD_LC_ChangeRoleNickName, new LC_Cmd_ChangeRoleNickName { Result = true, NickName = "Ned" });
        Assert.True(Knob.X > 0);
        Assert.Equal("", Field("ModifiedNickName/Input").Text);
    }

    [Theory]
    [InlineData("BtnOk", true)]
    [InlineData("CancelBtn", false)]
    public void Who_lacks_the_thing_for_a_change_hears_what_it_costs_before_he_pays(string answer, bool isPaid)
    {
        // Together with the gold from the field above, this gives the player the means to pay, so
        // that his answer alone decides what is sent.
        m_Player.Me.SetMedal(100);
        m_Player.Me.SetCurrency(50);
        // The bag has arrived but lacks the thing for the change, which is what leads to the
        // question.
        Hold((Horn, 1));
        m_Window.Open(curPanelType.ModifiedNormal);
        Assert.Contains("2,000", m_Player.Client.Player.Texts("ModifiedSex/Price"));
        Tap("ModifiedSex/bg");
        m_Player.Client.Step(12);
        Assert.Contains(
            "You have no Changing shell. Pay 2,000 gold + 50 diamonds + 0.01 red packets instead?",
            m_Player.Client.Player.Texts("ConfirmMessageWnd")
        );
        Tap("ConfirmMessageWnd/" + answer);
        // Sends another command to mark the end of the search below. If the player has agreed to pay, the gender
        // request comes before it; otherwise there is none.
        m_Player.Role.RoleInfo.SendIsShowIpAddress(!m_Player.Me.IsShowIpAddress());
        // The pattern always matches, so the loop ends at the break or when FindSent finds nothing
        // more. Each call moves on to the next command, and the first of the two kinds decides:
        // the gender request if the player has paid, the marker if he has not.
        while (m_Player.FindSent<NetCmdBase>() is var sent)
            if (sent is CL_Cmd_ChangeRoleGender or CL_Cmd_ChangeRoleIsShowIpAddress)
            {
                Assert.Equal(isPaid, sent is CL_Cmd_ChangeRoleGender);
                break;
            }
    }

    /// <summary>The hall's reply arrives before the second click, which would pay to change the gender back.</summary>
    [Fact]
    public void A_double_click_changes_the_gender_once()
    {
        // Two are held, so a second change would not fail for want of the thing.
        Hold((803, 2));
        m_Window.Open(curPanelType.ModifiedNormal);
        Tap("ModifiedSex/bg");
        m_Player.Receive(CMD_LC_ChangeRoleGender, new LC_Cmd_ChangeRoleGender { bGender = true });
        Tap("ModifiedSex/bg");
        Assert.Equal(1, m_Player.CountSent<CL_Cmd_ChangeRoleGender>());
        m_Player.Client.Player.Step(1);
        Tap("ModifiedSex/bg");
        Assert.Equal(1, m_Player.CountSent<CL_Cmd_ChangeRoleGender>());
    }

    /// <summary>
    /// The rows also fix the order of the checks. "ab-cd7" is long enough but has a hyphen, and it
    /// gets the message about 6 to 32 characters although the old password is missing too. In the
    /// second row the missing old password is reported before the wrong repetition. The third row
    /// differs only in the case of its letters.
    /// </summary>
    [Theory]
    [InlineData("", "ab-cd7", "x", "6 to 32")]
    [InlineData("", "ab_cd7", "x", "old password")]
    [InlineData("old_pw1", "ab_cd7", "AB_cd7", "differ")]
    [InlineData("old_pw1", "ab_cd7", "ab_cd7", null)]
    public void A_password_is_sent_once_nothing_speaks_against_it(
        string old,
        string next,
        string again,
        string? refusal
    )
    {
        m_Window.Open(curPanelType.ModifiedPassWord);
        Field("ModifiedPassWord/LastPassWord").Text = old;
        Field("ModifiedPassWord/NewPassWord").Text = next;
        Field("ModifiedPassWord/NewPassWordConfirm").Text = again;
        Tap("ModifiedPassWord/BtnConfirm");
        // The command itself is not looked at. FindSent fails if there is none, so the call is the
        // assertion.
        if (refusal is null)
            m_Player.FindSent<CL_Cmd_ResetPassword>();
        else
            Assert.Contains(refusal, m_Player.Tip);
    }

    [Fact]
    public void The_wait_for_a_code_outlives_the_window_and_a_refusal_leaves_the_number()
    {
        m_Window.InitGameOnject(true);
        // Only ten digits, one too few. The pull must start no wait, so the field stays on.
        Field("BindPhone/PhoneNumber").Text = "1380013800";
        Pull();
        Assert.True(Field("BindPhone/PhoneNumber").IsOn);
        Field("BindPhone/PhoneNumber").Text = "13800138000";
        Pull();
        // The field is locked while the wait runs, so that the number can't change after the code
        // was sent to it.
        Assert.False(Field("BindPhone/PhoneNumber").IsOn);

        m_Window.ShutDown();
        // The wait follows the host's time and not the window, which is closed meanwhile. It lasts
        // about 100 seconds: 40 pass here and a little more in the steps, which leaves 59 or 58.
        m_Player.Client.Host.Time.Step(TimeSpan.FromSeconds(40));
        m_Window.InitGameOnject(true);
        m_Player.Client.Step(2);
        Assert.Equal("13800138000", Field("BindPhone/PhoneNumber").Text);
        Assert.Contains(m_Player.Client.Player.Texts("BindPhone/Slider"), static text =>
            text.Contains("59") || text.Contains("58")
        );

        // A refusal ends the wait early. The field opens again with its number, so the player need
        // not type it anew.
        m_Player.Receive(CMD_LC_GetPhoneVerificationNum, new LC_Cmd_GetPhoneVerificationNum { ErrorID = 51 });
        m_Player.Client.Step(2);
        Assert.True(Field("BindPhone/PhoneNumber").IsOn);
        Assert.Equal("13800138000", Field("BindPhone/PhoneNumber").Text);
    }

    [Fact]
    public void A_bound_phone_is_the_one_that_the_code_went_to()
    {
        m_Window.InitGameOnject(true);
        Field("BindPhone/PhoneNumber").Text = "13800138000";
        Pull();
        Field("BindPhone/CheckCode").Text = "0042";
        Tap("BindPhone/ConfirmBtn");
        var sent = m_Player.FindSent<CL_Pkt_BindTelphone>();
        // Both texts are sent as numbers, so "0042" loses its zeros. The phone number is too large
        // for 32 bits.
        Assert.Equal((13_800_138_000, 42u), (sent.ITELPHONE, sent.ICHECKCODE));

        m_Player.Receive(LC_Cmd_BindTelphone, new LC_Pkt_BindTelphone { ITELPHONE = sent.ITELPHONE });
        m_Player.Client.Step(2);
        Assert.Contains("1380013****", m_Player.Client.Player.Texts("BindPhoneSucess"));
    }

    /// <summary>A player who logs on with his phone number would lock himself out by binding another one.</summary>
    [Fact]
    public void An_account_that_is_a_phone_binds_only_that()
    {
        // The account's name is itself a phone number and differs from the one typed below, so the
        // pull must be refused before any wait starts.
        RememberedAccounts.Instance.AccountData.AccountInfo = new() { UID = "13800138000" };
        m_Window.InitGameOnject(true);
        Field("BindPhone/PhoneNumber").Text = "13900139000";
        Pull();
        Assert.Contains("log in with a phone", m_Player.Tip);
        Assert.True(Field("BindPhone/PhoneNumber").IsOn);
    }

    [Theory]
    [InlineData(Horn, 1, "ShopSysWndUI7")]
    [InlineData(Horn, 0, "ShopSysWndUI1")]
    [InlineData(Bowl, 1, "ShopSysWndUI5")]
    [InlineData(901, 5, "ShopSysWndUI1")]
    [InlineData(802, 1, "ModifiedNickName")]
    public void A_thing_is_used_where_it_has_a_use_and_bought_where_it_lacks(uint thing, uint held, string opened)
    {
        // Hold leaves out a sum of 0, so the bag is then empty. The cell must be there all the
        // same, with the number 0, because a click on it leads to the shop. Item 901 leads there
        // too although five are held.
        Hold((thing, held));
        m_Window.InitGameOnject(false);
        m_Player.Client.Step(12);
        var icon = FishConfig.Instance.m_ItemInfo.m_ItemMap[thing].ItemIcon;
        var cells = m_Player.Client.Player.Find("UserInfo_Bag/ScrollView/Grid").Children;
        // The cell is found by its icon. Single also makes sure that the item has no second cell.
        var cell = cells.Single(cell => cell.At("IconSprite").Need<Sprite>().Name == icon);
        Assert.Equal($"{held}", cell.At("NumberLabel").Need<Label>().Text);
        cell.Need<PushButton>().Click();
        m_Player.Client.Step(12);
        Assert.NotNull(m_Player.Client.Stage.Find(opened));
    }

    [Fact]
    public void Bowls_go_to_a_number_that_somebody_could_have_and_prove_it()
    {
        Hold((Bowl, 2));
        new TreasurebowlLogic().ShowTreasurebowl(2, Bowl);
        // Two presses must end at 2, the number held, which the command below has to carry.
        Tap("ShopSysWndUI5/Plus");
        Tap("ShopSysWndUI5/Plus");
        Tap("ShopSysWndUI5/Present");
        (string Typed, string Told)[] wrong =
            [("12345", "6 digits"), ("000000", "digits only"), ("4294967296", "digits only")];
        // "12345" is too short. "000000" has six digits but is zero, which is nobody's number.
        // 4294967296 is one more than a uint can hold, and dwID is a uint.
        foreach (var (typed, told) in wrong)
        {
            Field("ShopSysWndUI6/Input/0").Text = typed;
            Tap("ShopSysWndUI6/OK");
            Assert.Contains(told, m_Player.Tip);
        }
        Field("ShopSysWndUI6/Input/0").Text = "100482";
        Tap("ShopSysWndUI6/OK");
        // The second of two quick presses must not confirm the question, since the player can't have read it yet.
        Tap("ShopSysWndUI6/OK");
        Assert.Contains("100482", string.Concat(m_Player.Client.Player.Texts("ShopSysWndUI6/Question")));
        // The 12 steps within Tap were too few for the question to accept a press. These 20 come
        // on top of the next 12.
        m_Player.Client.Step(20);
        Tap("ShopSysWndUI6/OK");
        var sent = m_Player.FindSent<CL_Cmd_OnAcceptItem>();
        Assert.Equal((100_482u, 2u), (sent.dwID, sent.ItemSum));

        // The reply names user 12, but the window must show 100482, the number that the player
        // typed.
        m_Player.Receive(CMD_LC_OnAcceptItem, new LC_Cmd_OnAcceptItem
        {
            Result = true,
            dwDestUserID = 12,
            ItemSum = 2,
        });
        m_Player.Client.Step(2);
        Assert.Contains("100482", m_Player.Client.Player.Texts("ShopSysWndUI8"));
    }

    /// <summary>
    /// Left of the middle (X below 0) stands for a bGender of false, right of it for true.
    /// </summary>
    private Vector3 Knob => m_Player.Client.Player.Find("ModifiedSex/bg/Btn").Place;

    private TextField Field(string path) => m_Player.Client.Player.Find(path).Need<TextField>();

    /// <summary>
    /// The steps come before the tap, so what the tap causes may need more steps before it can be
    /// seen.
    /// </summary>
    private void Tap(string path)
    {
        m_Player.Client.Step(12);
        m_Player.Client.Player.Tap(path);
    }

    /// <summary>
    /// Pulls the slider to its end, which asks for a code. The last two steps let the window show
    /// the result.
    /// </summary>
    private void Pull()
    {
        m_Player.Client.Step(12);
        m_Player.Client.Player.Drag("BindPhone/Slider/Knob", new(400, 0));
        m_Player.Client.Step(2);
    }

    /// <summary>
    /// Replaces the whole bag with one message that is both begin and end. Each thing gets an
    /// ItemOnlyID of its own, counted from 2 after the empty ones are left out.
    /// </summary>
    private void Hold(params (uint Item, uint Sum)[] things) =>
        m_Player.Receive(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Array =
            [
                .. things
                    .Where(static thing => thing.Sum > 0)
                    .Select(static (thing, i) => new tagItemInfo
                    {
                        ItemOnlyID = (uint)i + 2,
                        ItemID = thing.Item,
                        ItemSum = thing.Sum,
                    }),
            ],
        });
}
