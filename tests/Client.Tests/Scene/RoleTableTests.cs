/*
 * Checks which rooms a player may enter, which room he is led to instead, and how the list of
 * players at his table follows the server's commands. The constructor puts three rooms without
 * limits into the shared configuration as one group, and the tests then tighten single limits.
 * Receive hands a command to the test player, whose TableManager then shows the result.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.TableError;

namespace Dorvane.Client.Tests;

public sealed class RoleTableTests : IDisposable
{
    private const uint Ann = 31;

    /// <summary>
    /// The limits in the tests lie just beyond these values, such as a minimum level of 21 or a
    /// maximum of 4999 gold.
    /// </summary>
    private readonly TestRole m_Player = new(new()
    {
        dwUserID = 7,
        wLevel = 20,
        dwGlobeNum = 5000,
        dwCurrencyNum = 50,
    });

    public RoleTableTests()
    {
        // The six low bits unlock rates 0 to 5, so a room with a minimum rate of 6 is the first
        // out of reach.
        m_Player.Me.GetRateValue().Value[0] = 0b0011_1111;
        Rooms[2] = Room();
        Rooms[3] = Room();
        Rooms[4] = Room();
        FishConfig.Instance.m_FishScriptMap.m_TableGroup = new() { [0] = new(0, [2, 3, 4]) };
    }

    private static OrderedDictionary<byte, TableInfo> Rooms => FishConfig.Instance.m_TableInfo.m_TableConfig;

    private RoleTable Table => m_Player.Role.TableManager;

    public void Dispose() => m_Player.Dispose();

    /// <summary>
    /// Breaks one more rule with each row, from the last that is checked to the first. The error must always be that of
    /// the first broken rule.
    /// </summary>
    [Fact]
    public void The_first_rule_that_keeps_a_player_out_is_the_one_he_hears_of()
    {
        (TableError Error, uint Param, Action<TableInfo> Break)[] rules =
        [
            (TE_Sucess, 0, static _ => { }),
            (TE_ItemError, 1999, static room => room.JoinItemMap = new() { [1999] = 1 }),
            (TE_MaxEnterRate, 0, static room => room.MaxEnterRate = 5),
            (TE_MaxCurrcey, 49, static room => room.MaxCurreySum = 49),
            (TE_MinCurrcey, 51, static room => room.MinCurreySum = 51),
            (TE_MaxGlobel, 4999, static room => room.MaxGlobelSum = 4999),
            (TE_MinGlobel, 5001, static room => room.MinGlobelSum = 5001),
            (TE_RateError, 6, static room => room.MinRate = 6),
            (TE_MaxLevel, 19, static room => room.MaxLevel = 19),
            (TE_MinLevel, 21, static room => room.MinLevel = 21),
        ];
        // Broken rules are not mended again, so in the last round the room breaks nine at once and
        // must still report the level. The parameter is the limit that was missed, the id of the
        // missing item, or 0 where there is nothing to tell.
        foreach (var (error, param, break_) in rules)
        {
            break_(Rooms[2]);
            Assert.Equal(error, Table.IsCanJoinTable(2, false));
            Assert.Equal(param, Table.GetTableErrorParam(2, error));
        }
        Assert.Equal(TE_IsNotExists, Table.IsCanJoinTable(99, false));
        // For an unknown room the parameter is 0, even with an error that otherwise carries a
        // limit.
        Assert.Equal(0u, Table.GetTableErrorParam(99, TE_MinLevel));
    }

    [Fact]
    public void A_player_who_may_not_enter_is_led_to_the_next_room_of_the_group()
    {
        Assert.Equal(2, Table.ConvertTableID(2));
        Rooms[2].MinLevel = 30;
        Assert.Equal(3, Table.ConvertTableID(2));
        // With no room of the group left to enter, the answer is the room that was asked for.
        Rooms[3].MinLevel = Rooms[4].MinLevel = 30;
        Assert.Equal(2, Table.ConvertTableID(2));
    }

    [Fact]
    public void The_roster_follows_the_server()
    {
        Receive(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo
        {
            UserInfo = new() { dwUserID = Ann, SeatID = 1, dwGlobeNum = 1000 },
        });
        Receive(
            CMD_LC_TableChangeRoleGlobe,
            new LC_Cmd_TableChangeRoleGlobe { dwDestUserID = Ann, dwGlobelSum = -200 }
        );
        // A change for a user who is not at the table must leave Ann's gold alone: 1000 - 200 =
        // 800.
        Receive(CMD_LC_TableChangeRoleGlobe, new LC_Cmd_TableChangeRoleGlobe { dwDestUserID = 99, dwGlobelSum = -200 });
        Assert.Equal(800u, Table.GetTableRole(1)!.GetGlobel());
        Receive(
            CMD_LC_TableChangeRoleGlobe,
            new LC_Cmd_TableChangeRoleGlobe { dwDestUserID = Ann, dwGlobelSum = -900 }
        );
        // 800 - 900 would wrap round in an unsigned number, so the gold stops at 0. A role can be
        // found by seat, as with 1 above, or by user id, as here.
        Assert.Equal(0u, Table.GetTableRole(Ann)!.GetGlobel());

        // The server reports that Ann has left after another player has already taken her seat.
        Receive(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo
        {
            UserInfo = new() { dwUserID = 32, SeatID = 1 },
        });
        // The command names the user and not the seat. Clearing seat 1 for it would remove player
        // 32, who sits there now.
        Receive(CMD_LC_UserLeave, new LC_Cmd_OtherUserLeave { dwUserID = Ann });
        Assert.Null(Table.GetTableRole(Ann));
        Assert.Equal(32u, Table.GetTableRole(1)!.GetUserID());
    }

    private static TableInfo Room()
    {
        // NoBound switches a limit off, as -1 does for MaxEnterRate, so a fresh room lets the test
        // player in.
        const uint none = TableInfo.NoBound;
        return new()
        {
            MinLevel = none,
            MaxLevel = none,
            MinGlobelSum = none,
            MaxGlobelSum = none,
            MinCurreySum = none,
            MaxCurreySum = none,
            MaxEnterRate = -1,
        };
    }

    private void Receive<T>(NetCmdType id, T cmd)
        where T : NetCmdBase => m_Player.Receive(id, cmd);
}
