/*
 * Plays the hall for the windows with tasks, titles, achievements and the player's own details. A
 * test opens a window, feeds it commands through m_Role.Receive, presses its controls, and then
 * checks either the rows on the stage or the requests that the client has sent. Names reads the
 * visible rows in their order on the screen, so the tests for lists check order and content
 * together.
 */
using Dorvane.Client.Lobby.Goals;
using Dorvane.Client.Lobby.Invite;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>The windows for tasks and other goals.</summary>
public sealed class GoalWindowsTests : IDisposable
{
    private const byte Fifty = 1;
    private const byte Clowns = 7;
    /// <summary>
    /// Marks a reply as the first and last part at once, so the client treats the list as complete.
    /// </summary>
    private const byte All = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd;

    private readonly TestRole m_Role = new(new()
    {
        dwUserID = 7,
        NickName = "Nemo",
        wLevel = 3,
        CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
    });

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_reached_task_comes_first_and_shows_its_reward_only_if_it_was_taken()
    {
        new HallLogicUI_ShareDay().OpenUI(OpenUIStyle.None);
        Assert.Equal(["One moment ..."], m_Role.Client.Player.Texts("Task"));
        // Warm-up Net stands at 49, one short of its goal, while Stay, Clown! has reached its own
        // with 15 and is therefore listed first.
        m_Role.Receive(CMD_LC_GetRoleTaskInfo, new LC_Cmd_GetRoleTaskInfo
        {
            States = All,
            Sum = 2,
            Array = [new() { TaskID = Fifty, TaskValue = 49 }, new() { TaskID = Clowns, TaskValue = 15 }],
        });
        Assert.Equal(["Stay, Clown!", "Warm-up Net"], Names());

        // A row stays in its position when its task is reached; otherwise the player could press the wrong one.
        m_Role.Role.TaskManager.OnHandleEvent(EventTargetType.ET_CatchFish, 3, 1);
        Assert.Equal(["Stay, Clown!", "Warm-up Net"], Names());
        // Rows count from 0, so this presses the second one, which has just been reached by the
        // catch above.
        m_Role.Client.Player.Tap("Task/Scroll/Grid/1/Go");
        Assert.Equal(Fifty, m_Role.FindSent<CL_Cmd_GetTaskReward>().TaskID);

        // A deleted task gives no reward box. The box may come only after the hall has marked the
        // other task as taken and confirmed its reward.
        m_Role.Receive(CMD_LC_DelTask, new LC_Cmd_DelTask { TaskID = Clowns });
        Assert.Null(m_Role.Client.Stage.Find("TipBox_0/OK"));
        m_Role.Receive(CMD_LC_ChangeRoleTaskStates, new LC_Cmd_ChangeRoleTaskStates { Index = Fifty, States = true });
        m_Role.Receive(CMD_LC_GetTaskReward, new LC_Cmd_GetTaskReward { TaskID = Fifty });
        m_Role.Client.Step(2);
        Assert.NotNull(m_Role.Client.Stage.Find("TipBox_0/OK"));
        Assert.Empty(Names());
    }

    [Fact]
    public void A_press_beside_the_titles_closes_them_also_when_there_are_none()
    {
        new HallLoginUI_Infomation().OpenUI(OpenUIStyle.None);
        m_Role.Receive(CMD_LC_LoadRoleTitle, new LC_Cmd_LoadRoleTitle { States = All, Array = [] });
        m_Role.Client.Player.Tap("Title/Open");
        Assert.NotNull(m_Role.Client.Stage.Find("Title/Popup"));
        // The point lies outside the popup. A full press and release is sent straight to the
        // stage, since there is no control to tap there.
        foreach (var kind in (InputKind[])[InputKind.Press, InputKind.Release])
            m_Role.Client.Stage.Touches.Take(new(kind, new(500, -300)));
        m_Role.Client.Step();
        Assert.Null(m_Role.Client.Stage.Find("Title/Popup"));
    }

    [Fact]
    public void Of_a_chain_only_the_highest_step_that_was_reached_is_listed()
    {
        // Three achievements are taken but two names are expected, because a lower step gives way
        // to the higher one of its chain.
        foreach (var taken in (byte[])[1, 2, 5])
            int256Function.SetBitStates(m_Role.Me.GetAchievementStates(), taken, true);
        new HallLogicUI_ShareDay().OpenUI(OpenUIStyle.None);
        m_Role.Client.Player.Tap("achievement/Tabs/Taken");
        Assert.Equal(["No Empty Net", "Making Waves"], Names("achievement"));
    }

    [Fact]
    public void What_was_tried_out_in_the_form_is_asked_for_when_it_closes()
    {
        m_Role.Receive(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = All,
            Sum = 1,
            Array = [new() { ItemOnlyID = 1, ItemID = 803, ItemSum = 1 }],
        });
        var form = new ChangeUserInfo();
        form.OpenUI(OpenUIStyle.None);
        // Female is chosen, dropped and chosen again, so the request must carry the last choice
        // and not the first.
        m_Role.Client.Player.Tap("Gender/Female");
        m_Role.Client.Player.Tap("Gender/Male");
        m_Role.Client.Player.Tap("Gender/Female");
        m_Role.Client.Player.Tap("InformationForm/CloseBtn");
        Assert.True(m_Role.FindSent<CL_Cmd_ChangeRoleGender>().bGender);
        // The role itself keeps its old gender, since the hall hasn't answered the request yet.
        Assert.False(m_Role.Me.GetGender());
    }

    /// <summary>
    /// Steps one frame first, so that changes from the last command have reached the rows. The list
    /// must be open, or Find returns null and the call throws.
    /// </summary>
    private string[] Names(string list = "Task")
    {
        m_Role.Client.Step();
        return
        [
            .. m_Role
                .Client.Stage.Find(list + "/Scroll/Grid")!
                .Children.Where(static row => row.Shown)
                .Select(static row => row.At("Name").Need<Label>().Text),
        ];
    }
}
