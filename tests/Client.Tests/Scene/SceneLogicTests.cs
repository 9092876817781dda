/*
 * Checks how the scene of a table reacts to the hall's commands and to its own player, from
 * sitting down to being back in the lobby. Most tests seat a SeatedPlayer, hand it commands
 * through Receive, let game time pass with Step and then look at the scene, the stage or the role.
 * What the client sends is taken with Sent, and several tests rely on its order: a command that
 * should not have gone out would turn up before the expected one. Scene, role and logic manager
 * are reached through static members, so a test has to dispose of its guest.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.Net.Commands;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

public class SceneLogicTests
{
    /// <summary>
    /// Each access builds a new command with the first path of group 0. Its fish are numbered from
    /// 1, which is why a test can ask for fish 1 afterwards.
    /// </summary>
    private static NetCmdFish School =>
        new()
        {
            GroupID = 0,
            PathID = PathManager.Instance.File.Groups[0].PathList[0],
            StartID = 1,
        };

    [Fact]
    public void Players_at_opposite_seats_see_the_same_table_upside_down_and_the_same_gold()
    {
        using SeatedPlayer near = new(0),
            far = new(2);
        near.Meet(2);
        far.Meet(0);
        var seen = new[] { near, far }
            .Select(guest =>
            {
                guest.Receive(CMD_FISH, School, 6000);
                // Seat 0 fires once and seat 2 twice. The high byte of a bullet's ID is the seat
                // and the low byte its number, so seat 2 with number 7 gives 2 * 256 + 7 = 519.
                foreach (byte shooter in (byte[])[0, 2, 2])
                    guest.Receive(CMD_BULLET, new NetCmdBullet
                    {
                        BulletID = (ushort)(shooter << 8 | 7),
                        Degree = 3000,
                        ReboundCount = 3,
                        byCrazyMultiple = 1,
                    });
                guest.Step(0.1f);
                var role = PlayerRole.Instance;
                // Gold is stored by client seat, and the same server seat has different client
                // seats for the two viewers. Converting first puts server seat 0 at index 0 and
                // server seat 2 at index 1 for both, so the arrays can be compared.
                return (
                    Gold: ((byte[])[0, 2])
                        .Select(seat => role.GetPlayerGlobelBySeat(SceneRuntime.ServerToClientSeat(seat)))
                        .ToArray(),
                    Fish: guest.Scene.FishMgr.FindFishByID(1)!.Position,
                    Own: guest.Scene.PlayerMgr.MyClientSeat
                );
            })
            .ToArray();

        Assert.Equal(seen[0].Gold, seen[1].Gold);
        // Seat 0 has paid for one shot and seat 2 for two, so seat 0 has more left, yet less than
        // the 10,000 it began with. Equal arrays alone could also mean that no shot was charged at
        // all.
        Assert.True(seen[0].Gold[0] > seen[0].Gold[1] && seen[0].Gold[0] < 10_000);
        // The far player's view is mirrored in height only: negating his Y gives the near player's
        // position, while X and Z agree.
        Assert.Equal(seen[0].Fish, seen[1].Fish * new Vector3(1, -1, 1));
        Assert.Equal((0, 1), (seen[0].Own, seen[1].Own));
    }

    [Fact]
    public void After_a_refresh_the_table_is_silent_until_the_player_is_told_anew()
    {
        using var guest = new SeatedPlayer();
        guest.Meet(3);
        guest.Receive(CMD_FISH, School);

        // Fish and neighbours go, the player's own seat stays, and the client asks the hall for
        // the table again.
        SceneRuntime.RefreshScene();
        Assert.Equal(0, guest.Scene.FishMgr.FishNum);
        Assert.Null(guest.Scene.PlayerMgr.GetPlayer(3));
        Assert.NotNull(guest.Scene.PlayerMgr.MySelf);
        guest.Sent<CL_Cmd_ResetRoleInfo>();
        // The command is taken in but adds no fish, because the scene still waits for the answer
        // to its request.
        Assert.True(guest.Receive(CMD_FISH, School));
        Assert.Equal(0, guest.Scene.FishMgr.FishNum);

        // This reply ends the wait. Its gold replaces the old amount, so 77 is the new total and
        // not an addition to 10,000.
        Assert.False(
            guest.Receive(CMD_LC_ResetRoleInfo, new LC_Cmd_ResetRoleInfo
            {
                RoleInfo = new() { dwUserID = 100, dwGlobeNum = 77 },
            })
        );
        guest.Receive(CMD_FISH, School);
        Assert.NotEqual(0, guest.Scene.FishMgr.FishNum);
        Assert.Equal(77u, guest.Me.GetGlobel());
    }

    /// <summary>One reply describes the whole table, so a second request would be useless.</summary>
    [Fact]
    public void Two_stalls_in_a_row_ask_for_the_table_once()
    {
        using var guest = new SeatedPlayer();
        SceneRuntime.RefreshScene();
        SceneRuntime.RefreshScene();
        // The rate change serves as a marker: a second request for the table would have been sent
        // before it, and Sent would meet that one where it expects the rate change.
        guest.Scene.ChangeDestRate(3);
        guest.Sent<CL_Cmd_ResetRoleInfo>();
        guest.Sent<NetCmdChangeRateType>();
    }

    /// <summary>
    /// The hall may have sent the player's record before the client knew that he still has his seat. In that case the
    /// client has to request the table itself.
    /// </summary>
    [Fact]
    public void Back_at_the_table_after_a_lost_link_he_asks_for_it_where_nobody_tells()
    {
        using var guest = new SeatedPlayer();
        guest.Scene.Resume(new JoinRoomData(0, 0, 0x80, 0, 0, 0));
        // The request may come after some delay, so the client gets four seconds of game time in
        // which no record arrives.
        guest.Step(4);
        guest.Sent<CL_Cmd_ResetRoleInfo>();
    }

    [Fact]
    public void A_neighbours_gold_shows_even_if_it_is_told_after_he_sat_down()
    {
        using var guest = new SeatedPlayer();
        // The join command tells who sits down but not how much he has. The gold comes in a second
        // command, and the label has to be renewed then.
        guest.Receive(CMD_PLAYER_JOIN, new NetCmdPlayerJoin
        {
            Seat = 1,
            LauncherType = 0x80,
            PlayerInfo = new() { ID = SeatedPlayer.UserOf(1) },
        });
        guest.Receive(CMD_LC_OtherUserInfo, new LC_Cmd_OtherUserInfo
        {
            UserInfo = new() { SeatID = 1, dwUserID = SeatedPlayer.UserOf(1), dwGlobeNum = 5000 },
        });
        Assert.Equal(["5,000"], guest.Client.Player.Texts("BulletLauncher1/GoldLabel"));
    }

    [Fact]
    public void Nobody_shoots_while_the_fish_make_way()
    {
        using var guest = new SeatedPlayer(2);
        guest.Scene.SetClearScene();
        // The shots are blocked for between 6.4 and 6.5 seconds after SetClearScene: here the ban
        // still holds, and a further 0.1 seconds ends it.
        guest.Scene.Update(6.4f);
        guest.Scene.LaunchBullet(5);
        guest.Scene.UseSkill(SkillType.SKILL_LOCK);
        guest.Scene.UseUnSkill(SkillUnlockType.SKILL_LOCK_UNLOCK);
        // The unlocking is the first command to arrive, which shows that neither the shot nor the
        // skill before it was sent. Giving up a skill is allowed during the ban.
        Assert.Equal((byte)SkillUnlockType.SKILL_LOCK_UNLOCK, guest.Sent<NetCmdUseSkill>().SkillID);

        guest.Scene.Update(0.1f);
        guest.Scene.LaunchBullet(6);
        // Angle 6 and not 5 proves that the earlier shot was dropped and not merely put off.
        Assert.Equal(6, guest.Sent<NetCmdBullet>().Degree);
        guest.Scene.ChangeDestRate(3);
        // The command names the server's seat 2, although the client itself calls that place seat
        // 1.
        Assert.Equal(2, guest.Sent<NetCmdChangeRateType>().Seat);
    }

    /// <summary>The client would use such numbers as indexes beyond the end of its tables.</summary>
    [Fact]
    public void Seats_cannons_and_rates_that_do_not_exist_never_come_in()
    {
        using var guest = new SeatedPlayer();
        (NetCmdType, NetCmdBase)[] bad =
        [
            (CMD_BULLET, new NetCmdBullet { BulletID = 4 << 8 }),
            (CMD_BULLET, new NetCmdBullet { LauncherType = 0x80 }),
            (CMD_CATCHED, new NetCmdCatched { BulletID = 0xFF00 }),
            (CMD_PLAYER_JOIN, new NetCmdPlayerJoin { Seat = 9 }),
            (CMD_PLAYER_JOIN, new NetCmdPlayerJoin { Seat = 1, LauncherType = 0x85 }),
            (CMD_PLAYER_JOIN, new NetCmdPlayerJoin { Seat = 1, rateIndex = 250 }),
            (CMD_PLAYER_LEAVE, new NetCmdPlayerLeave { Seat = 4 }),
            (CMD_CHANGE_LAUNCHER, new NetCmdChangeLauncher { LauncherType = 5 }),
            (CMD_CHANGE_RATE, new NetCmdChangeRate { RateIndex = 250 }),
            (CMD_REDUCTION, new NetCmdReduction { LaserType = 5 }),
            (CMD_SKILL_CRAZY_RESPONSE, new NetCmdSkillCreazy { Seat = 4 }),
        ];
        foreach (var (id, cmd) in bad)
        {
            // A refused command leaves exactly one line in the log, and Receive still returns
            // true. Counting anew for each entry shows which one slipped through or was reported
            // twice.
            var lines = guest.Client.Host.Lines.Count;
            Assert.True(guest.Receive(id, cmd));
            Assert.Equal(lines + 1, guest.Client.Host.Lines.Count);
        }
        // Several of the commands name no seat and so concern seat 0, the guest's own. His rate
        // and gold must have stayed as they were.
        Assert.Equal((0, 10_000u), (guest.Scene.PlayerMgr.MySelf!.RateIndex, guest.Me.GetGlobel()));
    }

    [Fact]
    public void A_player_who_is_put_out_reads_why_and_is_in_the_lobby()
    {
        using var guest = new SeatedPlayer();
        guest.Receive(CMD_LC_LeaveTableByServer, new LC_Cmd_LeaveTableByServer());

        Assert.Equal("You have left the sea. See you soon!", guest.Tip);
        // The client answers the removal with its own leave command before it goes to the lobby.
        guest.Sent<CL_Cmd_LeaveTable>();
        guest.Client.StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        Assert.Equal((RoleMe.NoSeat, null), (guest.Me.GetSeat(), SceneRuntime.Instance));
    }

    /// <summary>The prize of a contest arrives like this.</summary>
    [Fact]
    public void Gold_that_comes_right_behind_the_end_of_a_room_is_his()
    {
        using var guest = new SeatedPlayer();
        // Both messages are handed over together, so the gold is already waiting while the client
        // is still closing the room.
        guest.Say(
            Wire.Bytes(CMD_LC_LeaveTableByServer, new LC_Cmd_LeaveTableByServer()),
            Wire.Bytes(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 500 })
        );
        // The end of the room comes first, so that the gold is then looked for outside it.
        Await(() => !LogicManager.Instance.IsPlaying);
        guest.Client.StepUntil(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        // The amount in this command is a difference: 10,000 + 500 = 10,500.
        Await(() => guest.Me.GetGlobel() == 10_500);

        // The game's clock stands still while the test waits, since the connection's thread may be slow.
        void Await(Func<bool> condition) =>
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        // A step of zero seconds lets the client handle what has arrived without
                        // moving the game on. After 20 seconds of real time SpinUntil returns
                        // false and the assertion fails.
                        guest.Client.Step(seconds: 0);
                        return condition();
                    },
                    TimeSpan.FromSeconds(20)
                )
            );
    }

    /// <summary>
    /// The hall can move a player to another table, for example for a contest, while he has a window open.
    /// </summary>
    [Fact]
    public void Who_is_seated_at_another_table_finds_no_window_over_it_and_the_red_packet_of_that_room()
    {
        using var guest = new SeatedPlayer();
        GlobalHallUIMgr.Instance.ShowVipWnd();
        // Makes sure that the window was really open, as its absence below would otherwise mean
        // nothing.
        Assert.NotNull(guest.Client.Stage.Find("VipPrivilege"));
        guest.Receive(NetCmdType.CMD_LC_JoinTable, new LC_Cmd_JoinTableResult
        {
            Result = true,
            bTableTypeID = 1,
            SeatID = 3,
            LauncherType = 0x80,
        });
        Assert.Equal((1, 3), (guest.Me.GetTableTypeID(), guest.Me.GetSeat()));
        Assert.Null(guest.Client.Stage.Find("VipPrivilege"));
        // The red packet is requested for the new table's type 1, not for the type of the table he
        // came from.
        Assert.Equal(1, guest.Sent<CL_Pkt_LoadRoomLottery>().byGameRoom);
    }

    /// <summary>The message about a new level and the cannon that it lends stays for half a minute.</summary>
    [Fact]
    public void Neither_a_new_level_nor_an_open_window_follows_into_the_lobby()
    {
        using var guest = new SeatedPlayer();
        SharedTable.HangUp();
        GlobalHallUIMgr.Instance.ShowToUpgrade(3, 3, FishConfig.Instance.m_LevelRewardMap.m_LevelRewardMap[3]);
        guest.Step(1);
        Assert.Contains("OK", guest.Client.Player.Texts("ToUpgrade"));
        GlobalHallUIMgr.Instance.ShowFishShow(false);
        Assert.NotNull(guest.Client.Stage.Find("FishShowWind"));

        guest.Scene.BackToHall(null);
        // The lobby is reached well within the half minute, so the message can't have gone simply
        // because its time was up.
        guest.Client.StepUntil(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        Assert.Null(guest.Client.Stage.Find("ToUpgrade"));
        Assert.Null(guest.Client.Stage.Find("FishShowWind"));
    }

    [Fact]
    public void A_contests_best_three_wear_crowns_however_the_hall_counts_them_and_nobody_without_a_place()
    {
        using var guest = new SeatedPlayer();
        // The guest takes part but has no place, which the hall expresses with the largest uint.
        // Adding one to it without an overflow check would give 0, a number that looks like a
        // place.
        guest.Receive(CMD_LC_JoinMonthSucess, new LC_Cmd_JoinMonthSucess
        {
            MonthInfo = new() { dwUserID = 100, bMonthID = 1, dwIndex = uint.MaxValue },
        });
        // The places count from zero here, so four entries have the places 0 to 3. The first three
        // get a crown and the fourth doesn't.
        guest.Receive(CMD_LC_MonthList, new LC_Cmd_MonthList
        {
            MonthID = 1,
            MonthInfo =
            [
                .. Enumerable
                    .Range(0, 4)
                    .Select(static place => new tagMonthRoleInfo
                    {
                        dwUserID = 7,
                        Index = (uint)place,
                        NickName = "Dory",
                    }),
            ],
        });
        GlobalHallUIMgr.Instance.ShowMatchRankWnd();
        guest.Step(0.5f);
        var crowns = guest
            .Client.Stage.Find("Scene_Match_Rank")!
            .All<Engine.Widgets.Sprite>()
            .Where(static sprite => sprite.Node is { Name: "Crown", Visible: true });
        // The last character of a sprite's name is the number of its crown. The text "123"
        // therefore demands each crown once, in the order of the rows, and none for the guest.
        Assert.Equal("123", string.Concat(crowns.Select(static crown => crown.Name[^1])));
    }

    [Fact]
    public void The_rooms_tune_does_not_follow_a_player_who_is_logged_off()
    {
        using var guest = new SeatedPlayer();
        var music = ((SilentSound)guest.Client.Host.Sound).Voices[1];
        // Remembers the clip that the room plays, since the voice itself is used again and only
        // its clip tells the tunes apart.
        var tune = music.Clip;
        LogicManager.Instance.LogOff();
        guest.Client.StepUntil(
            static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON,
            "the log-on"
        );
        Assert.NotSame(tune, music.Clip);
    }

    [Fact]
    public void A_log_off_ends_a_room_that_still_loads()
    {
        // With isSeated: false the log-off comes while the room is still loading.
        using var guest = new SeatedPlayer(isSeated: false);
        LogicManager.Instance.LogOff();
        guest.Client.StepUntil(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on");
        // Loading that had survived the log-off would get two more seconds to finish and put up
        // the room.
        guest.Step(2);

        Assert.Null(SceneRuntime.Instance);
        Assert.NotEqual(ETutorialScene.Game, TutorialManager.Instance.curScene);
    }

    /// <summary>Otherwise the loading screen would stay forever.</summary>
    [Fact]
    public void Without_fish_paths_the_player_reads_that_and_is_back_in_the_lobby()
    {
        // The file of fish paths is replaced by three bytes before the client goes to the log-on,
        // so the broken file is in place when the paths are read.
        using var client = new TestClient(static () =>
            ((HeadlessHost)RunningClient.Current.Host).Assets = new MoreAssets(
                TestClient.Assets,
                new() { ["PathRes/NewFishData.bytes"] = [1, 2, 3] }
            )
        ).ToLogOn();
        // Takes the client into the room directly: the join data has to be there before the action
        // that uses it is set.
        LogicManager.Instance.Forward(new JoinRoomData(0, 0, 0x80, 0, 0, 0));
        LogicManager.Instance.LogicAction = LogicManager.Action.ACTION_TOSCENE;
        // The scene has to exist first. Otherwise the final check that it is gone could pass
        // without any room having been entered.
        client.StepUntil(static () => SceneRuntime.SceneLogic is not null, "the room begins to load");

        client.StepUntil(() => client.Stage.Find("SystemTips_Dlg") is not null, "a tip");
        Assert.Equal([StringTable.Instance.GetString("res_load_err")], client.Player.Texts("SystemTips_Dlg"));
        client.StepUntil(static () => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL, "the lobby");
        Assert.Null(SceneRuntime.Instance);
    }
}
