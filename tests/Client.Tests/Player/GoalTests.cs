/*
 * Checks how a player's goals, action rewards, achievements, statistics and searches follow his
 * deeds and the hall's messages. Most tests send a message through TestRole and then read the
 * manager that belongs to it. The first one works on a Goal alone.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.EventTargetType;

namespace Dorvane.Client.Tests.Player;

public sealed class GoalTests : IDisposable
{
    private const byte Expedition = 1;

    /// <summary>
    /// The 400 gold matter below: an achievement that asks for a sum of gold starts from them.
    /// </summary>
    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 400 });

    public void Dispose() => m_Role.Dispose();

    [Theory]
    [InlineData(ET_CatchFish, 7, 100, 99, ET_CatchFish, 3, 1, 99)]
    [InlineData(ET_CatchFish, 7, 100, 99, ET_CatchFish, 7, 5, 100)]
    [InlineData(ET_CatchFish, 255, 100, 5, ET_CatchFish, 3, 1, 6)]
    [InlineData(ET_CatchFish, 7, 100, 120, ET_CatchFish, 7, 1, 120)]
    [InlineData(ET_LauncherGlobel, 500, 9000, 0, ET_LauncherGlobel, 400, 400, 0)]
    [InlineData(ET_LauncherGlobel, 500, 9000, 0, ET_LauncherGlobel, 600, 600, 600)]
    [InlineData(ET_MaxGlobelSum, 0, 1000, 400, ET_MaxGlobelSum, 0, 300, 400)]
    [InlineData(ET_MaxGlobelSum, 0, 1000, 400, ET_MaxGlobelSum, 0, 2000, 1000)]
    [InlineData(ET_GetGlobel, 0, uint.MaxValue, 3_000_000_000, ET_GetGlobel, 0, 2_000_000_000, uint.MaxValue)]
    [InlineData(ET_GetGlobel, 0, 10, 1, ET_GetMadel, 0, 5, 1)]
    public void A_deed_counts_as_its_goal_asks(
        EventTargetType kind,
        uint bindParam,
        uint finish,
        uint value,
        EventTargetType deed,
        uint bind,
        uint amount,
        uint after
    )
    {
        // Bind 255 accepts any fish. Progress stops at the finish, so 99 + 5 gives 100, but a
        // value already above it, such as 120, isn't lowered. A launcher goal of 500 ignores 400
        // and takes 600. A goal for the greatest sum keeps the higher value, and 3 + 2 billion
        // ends at the greatest uint instead of wrapping round.
        var goal = new Goal(1, (byte)kind, bindParam, finish, value);
        // Count returns true only if the value has changed, not whenever the deed fits the goal.
        Assert.Equal(after != value, goal.Count(deed, bind, amount));
        Assert.Equal(after, goal.Value);
    }

    [Fact]
    public void A_reward_shows_once_and_as_the_one_that_was_asked_for()
    {
        var rewards = new List<tagActionOnceRewardEvent>();
        News.Instance.Hear<tagActionOnceRewardEvent>(rewards.Add);
        var actions = m_Role.Role.ActionManager;
        var record = new tagRoleActionInfo { ActionID = Expedition, ActionValue = 6000 };
        Assert.Null(actions.GetActionArray());
        m_Role.Receive(CMD_LC_GetRoleActionInfo, new LC_Cmd_GetRoleActionInfo
        {
            States = 3,
            Sum = 2,
            Array = [record, new() { ActionID = 99 }],
        });
        // Action 99 isn't kept, so the result holds one entry although the message had two.
        Assert.Equal([Expedition], actions.GetActionArray()!.Keys);

        Assert.False(actions.GetActionReward(Expedition, 4));
        Assert.Equal("You have not come that far yet.", m_Role.Tip);
        // The player may take the second reward before the first.
        Assert.True(actions.GetActionReward(Expedition, 2));
        // This answer names the action but not the reward, so the client has to remember that it
        // asked for the second one.
        m_Role.Receive(CMD_LC_GetActionReward, new LC_Cmd_GetActionReward { ActionID = Expedition });
        m_Role.Receive(CMD_LC_GetOnceActionInfo, new LC_Cmd_GetOnceActionInfo
        {
            ActionInfo = new() { ActionID = Expedition, ActionValue = 6000, ActionStates = 2 },
        });
        // The answer and the updated record together cause one event, with the number of the
        // reward that was requested.
        Assert.Equal([new(Expedition, 2, 702)], rewards);
        Assert.False(actions.GetActionReward(Expedition, 2));
    }

    [Fact]
    public void Achievements_start_from_what_the_player_has_and_leave_with_their_reward()
    {
        var achievements = m_Role.Role.AchievementManager;
        m_Role.Receive(CMD_LC_JoinAchievement, new LC_Cmd_JoinAchievement { AchievementID = 1 });
        // Joining isn't enough: the reward can be requested only after the hall has reported the
        // achievement as finished.
        Assert.False(achievements.GetAchievementReward(1));
        m_Role.Receive(CMD_LC_AchievementAllEventFinish, new LC_Cmd_AchievementAllEventFinish { AchievementID = 1 });
        Assert.True(achievements.GetAchievementReward(1));
        m_Role.Receive(CMD_LC_GetAchievementReward, new LC_Cmd_GetAchievementReward { AchievementID = 1 });
        Assert.Null(achievements.GetAchievement(1));
    }

    [Fact]
    public void What_the_hall_corrects_stands_until_the_player_is_looked_at_again()
    {
        const byte rich = 200,
            next = 201;
        // Adds two achievements that both ask the player to hold 1000 gold, so they can be
        // compared on the same sum.
        foreach (var id in (byte[])[rich, next])
            FishConfig.Instance.m_AchievementInfo.m_AchievementMap[id] = new(
                id, new(0, (byte)ET_MaxGlobelSum, 0, 1000), 0, 0, 0
            );
        var achievements = m_Role.Role.AchievementManager;
        // A value of 0 from the hall is filled up from the player's 400 gold, while 100 stands as
        // sent, even though he has more.
        foreach (var (hall, value) in (ReadOnlySpan<(uint, uint)>)[(0, 400), (100, 100)])
        {
            m_Role.Receive(CMD_LC_GetOnceAchievementInfo, new LC_Cmd_GetOnceAchievementInfo
            {
                AchievementInfo = new() { AchievementID = rich, AchievementValue = hall },
            });
            Assert.Equal(value, achievements.GetAchievement(rich)!.Value);
        }
        // Joining another achievement makes the client look at the player's gold again, which
        // raises the first one from 100 to 400 as well.
        m_Role.Receive(CMD_LC_JoinAchievement, new LC_Cmd_JoinAchievement { AchievementID = next });
        Assert.Equal(
            (400u, 400u),
            (achievements.GetAchievement(rich)!.Value, achievements.GetAchievement(next)!.Value)
        );
    }

    [Fact]
    public void Statistics_count_on_once_they_are_here()
    {
        var data = m_Role.Role.RoleGameData;
        // This catch comes before the record and is lost. The total below is therefore 5 + 2 = 7,
        // and fish 9 counts once.
        data.OnHandleCatchFish(9);
        Assert.Null(data.GetRoleGameData());
        m_Role.Receive(CMD_LC_GendGameData, new LC_Cmd_GendGameData
        {
            GameData = new() { RoleCatchFishTotalSum = 5, NonMonthGameSec = 10 },
        });
        data.OnHandleCatchFish(9);
        data.OnHandleCatchFish(4);
        data.OnHandleRoleJoinTable();
        m_Role.Client.Host.Time.Step(TimeSpan.FromSeconds(95.9));
        data.OnHandleRoleLeaveTable();
        data.OnHandleRoleJoinTable();
        // Marks the second stay as part of a contest. Its 5 seconds count in the total, 95 + 5 =
        // 100, but not in the time outside contests, which is 10 + 95 = 105.
        data.SetRoleJoinMonth();
        m_Role.Client.Host.Time.Step(TimeSpan.FromSeconds(5));
        data.OnHandleRoleLeaveTable();
        var record = data.GetRoleGameData()!;
        Assert.Equal(7u, record.RoleCatchFishTotalSum);
        Assert.Equal(1u, record.CatchFishSum_9);
        Assert.Equal(100u, record.TotalGameSec);
        Assert.Equal(105u, record.NonMonthGameSec);
    }

    [Fact]
    public void A_search_takes_the_place_of_the_one_before()
    {
        var query = m_Role.Role.QueryManager;
        // The player's own ID is refused, while an empty nickname is accepted as a search.
        Assert.False(query.QueryUserByUserID(7));
        Assert.True(query.QueryUserListByNickName("", 0, false));
        // The list comes in three messages. State 1 begins it, and those with 0 and 2 add to it,
        // so the order of arrival is kept.
        foreach (var (states, id) in ((byte, uint)[])[(1, 11), (0, 12), (2, 13)])
            m_Role.Receive(CMD_LC_QueryUserInfo, new LC_Cmd_QueryUserInfo
            {
                States = states,
                Sum = 9,
                Array = [new() { dwUserID = id }],
            });
        Assert.Equal([11, 12, 13], query.GetQueryList().Select(found => found.GetUserID()));

        // An answer without a player gives only a tip. The next one, with a player, replaces the
        // three earlier results instead of joining them.
        m_Role.Receive(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce());
        Assert.Equal("There is no such player.", m_Role.Tip);
        m_Role.Receive(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce { RoleInfo = new() { dwUserID = 14 } });
        Assert.Equal(14u, Assert.Single(query.GetQueryList()).GetUserID());
    }
}
