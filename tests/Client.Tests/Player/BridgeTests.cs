/*
 * Feeds commands and events to a logged-on player and checks what the screen then says and what
 * the player's state holds. Commands go in through TestRole.Receive, while room errors and result
 * codes go straight to MsgEventHandle. Texts are read back from Box and Tip. The limits that the
 * texts mention are set on shared configuration objects before the event is raised.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Player;

/// <summary>How the screen reacts to changes of the player's state.</summary>
public sealed class BridgeTests : IDisposable
{
    private readonly TestRole m_Player = new();

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void Relief_gold_that_was_given_too_often_leaves_none_not_billions()
    {
        // One relief a day is allowed but two arrive. As an unsigned number, 1 - 2 would be
        // 4294967295, so the text has to stop at 0 while the count still goes to 2.
        FishConfig.Instance.m_VipConfig = new() { DefaultAlmsSum = 1 };
        m_Player.Receive(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
        m_Player.Receive(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
        Assert.Contains("Times left today: 0", m_Player.Box);
        Assert.Equal(2, m_Player.Me.BeneFitCount);
    }

    [Fact]
    public void A_refused_month_card_claim_is_told_and_can_be_made_again()
    {
        m_Player.Receive(CMD_LC_GetMonthCardReward, new LC_Cmd_GetMonthCardReward { Result = false });
        Assert.Equal("There is nothing to collect right now.", m_Player.Tip);
        // The time of the last claim stays at 0; if it were set here, the reward would count as
        // collected.
        Assert.Equal(0, m_Player.Me.RoleInfo!.GetMonthCardRewardTime);
    }

    [Theory]
    [InlineData(TableError.TE_MinGlobel, "This sea asks for at least 5,000 gold.")]
    [InlineData(TableError.TE_MaxCurrcey, "This sea is for players with up to 90 diamonds.")]
    [InlineData(TableError.TE_MinLevel, "This sea is not for your level: the limit is 12.")]
    [InlineData(TableError.TE_RateError, "A shot in this sea costs 5 gold or more")]
    public void A_refused_room_says_why(TableError error, string text)
    {
        // MinRate below is an index into this table, not a price: rate 2 costs 5 gold, which is
        // the number that the text must show.
        BulletSetting.Instance.BulletRate[2] = 5;
        FishConfig.Instance.m_TableInfo.m_TableConfig[3] = new()
        {
            MinGlobelSum = 5000,
            MaxCurreySum = 90,
            MinLevel = 12,
            MinRate = 2,
        };
        // The 3 is the key under which the room was stored above.
        MsgEventHandle.HandleMsg(new tagJoinTableEvent(3, error));
        Assert.Contains(text, m_Player.Box);
    }

    [Fact]
    public void A_result_shows_its_text_for_its_time_and_a_code_without_one_is_silent()
    {
        MsgEventHandle.Tell(UserOperateMessage.UOM_Table_JoinTable_Failed_7);
        Assert.Equal("No seat is free. Please try again.", m_Player.Tip);
        // This code has no text, so no tip may be there afterwards, not even the one before it.
        MsgEventHandle.Tell(UserOperateMessage.UOM_Table_JoinTable_Sucess);
        Assert.Null(m_Player.Tip);
    }

    [Fact]
    public void Back_at_the_log_on_screen_nothing_of_the_last_player_is_left()
    {
        // Gives the player something of each kind that is checked below: launchers, mail, an item,
        // a phone number and a seat. Without this, the checks would also pass if LogOff cleared
        // nothing.
        m_Player.Receive(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = 6 });
        m_Player.Receive(CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange { RoleMessageData = 0x101 });
        m_Player.Receive(CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new() { ItemOnlyID = 1, ItemID = 1, ItemSum = 1 },
        });
        m_Player.Receive(
            CMD_LC_LoadUserEntity,
            new LC_Cmd_LoadUserEntity { UserEntityInfo = new() { Phone = 13800000000 } }
        );
        m_Player.Me.SetSeat(2);

        LogicManager.Instance.LogOff();
        // Read after LogOff, so that the checks look at the role that the next player would get.
        var role = m_Player.Role;
        // 255 stands for no seat, as 0 is a number that a real seat could have.
        Assert.Equal((0u, "", 255), (m_Player.Me.GetUserID(), m_Player.Me.GetNickName(), m_Player.Me.GetSeat()));
        Assert.Equal(0u, role.ItemManager.GetItemSum(1, false));
        Assert.Null(role.EntityManager.GetRoleEntityInfo());
        Assert.False(role.RoleLauncher.IsCanUseLauncher(0) || role.RoleStatesMessage.GetMailStates());
    }
}
