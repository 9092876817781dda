/*
 * Opens windows of the game scene in a test client that has been brought to the log-on and checks
 * them through taps, time steps and the texts on display. xUnit creates the class anew for each
 * test, so each one starts with its own client and disposes of it. The last test needs no window
 * and checks the rule for wonderful catches directly.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.Scene.Presentation;

public class SceneWindowsTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void The_side_buttons_fold_only_with_their_base()
    {
        var buttons = new SceneBtnsMrg();
        buttons.Init();
        var panel = m_Client.Player.Find("SceneBtnWind/Panel");
        // The place is read anew at each call, because the panel moves while the client steps.
        bool IsInView() => panel.Place.X < Stage.Width / 2;
        Assert.False(IsInView());

        m_Client.Player.Tap("SceneBtnWind/Base");
        m_Client.Player.Step(0.5f);
        // Neither BaseBtnHide, nor a tap on a side button, nor CloseFishShow may fold the panel.
        buttons.BaseBtnHide();
        m_Client.Player.Tap("SceneBtnWind/Panel/1");
        GlobalHallUIMgr.Instance.CloseFishShow();
        m_Client.Player.Step(0.5f);
        Assert.True(IsInView());

        m_Client.Player.Tap("SceneBtnWind/Base");
        m_Client.Player.Step(0.5f);
        Assert.False(IsInView());
    }

    [Fact]
    public void The_choice_offers_cannons_in_use_and_says_what_unlocks_the_others()
    {
        var cannons = LauncherSetting.Instance.LauncherDataList;
        // Three cannons stay in use, so the grid must end up with three children, however many are
        // configured.
        foreach (var cannon in cannons)
            cannon.IsUsed = (byte)(cannon.ID is 0 or 2 or 3 ? 1 : 0);
        cannons[3].nItemid = ushort.MaxValue;
        var owned = new LC_Cmd_LauncherData { LauncherData = 0b10 };
        // The command goes straight to HandleCmd and not through the network code, so its type has
        // to be set by hand.
        owned.SetCmdType(NetCmdType.CMD_LC_LauncherData);
        PlayerRole.Instance.RoleLauncher.HandleCmd(owned);

        var choice = new SceneChangeLauncher();
        choice.ShowChangeLauncherWnd();
        var window = choice.m_BaseWndObject;
        // Showing the choice while it is open must keep the window and not stack a second one on
        // top.
        choice.ShowChangeLauncherWnd();
        Assert.Same(window, choice.m_BaseWndObject);
        m_Client.Player.Step(1);
        Assert.Equal(["Use"], m_Client.Player.Texts("ChangeLauncherWnd/Cannons/Grid/0/Choose"));
        Assert.Equal(["v2"], m_Client.Player.Texts("ChangeLauncherWnd/Cannons/Grid/1/Locked"));
        Assert.Equal(3, window!.Find("Cannons/Grid")!.Children.Count);
    }

    /// <summary>The skill multiplies by 30, and a catch counts as wonderful above 10 times that.</summary>
    [Theory]
    [InlineData(0, CatchedType.CATCHED_SKILL, 301, true)]
    [InlineData(0, CatchedType.CATCHED_SKILL, 300, false)]
    [InlineData(1, CatchedType.CATCHED_SKILL, 9999, false)]
    [InlineData(0, CatchedType.CATCHED_BULLET, 9999, false)]
    public void Only_own_catches_above_the_usual_are_wonderful(byte seat, CatchedType type, int gold, bool isWonderful)
    {
        // The limit is 30 * 10 = 300 and must be exceeded: 301 is wonderful, 300 is not.
        SkillSetting.Instance.SkillDataList[0].multiple = 30;
        ExtraSetting.Instance.WonderFulBase = 10;
        Assert.Equal(
            isWonderful,
            SceneWonderful.IsWonderful(new() { ClientSeat = seat, CatchType = type, GoldNum = gold })
        );
    }
}
