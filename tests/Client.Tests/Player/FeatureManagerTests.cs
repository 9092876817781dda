/*
 * Adds a small RoleManager to PlayerRole, directly or through RoleMiNiGame, and checks that a
 * command reaches its handler and that a logout clears its state.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

public class FeatureManagerTests
{
    [Theory, InlineData(false), InlineData(true)]
    public void The_manager_of_a_feature_takes_its_commands_and_forgets_the_player_who_goes(bool isSubGame)
    {
        using var client = new TestClient().ToLogOn();
        var well = new Well();
        if (isSubGame)
            PlayerRole.Instance.RoleMiNiGame.Add(well);
        else
            PlayerRole.Instance.Add(well);

        var answer = new NetCmdLaunchFailed { Energy = 7 };
        // The handler is registered for this type, so the command must carry it to be matched with
        // the manager.
        answer.SetCmdType(NetCmdType.CMD_LAUNCH_LASER_FAILED);
        Assert.True(PlayerRole.Instance.m_NetMsgHandle.Handle(new() { cmd = answer }));
        Assert.Equal(7, well.Coins);

        PlayerRole.Instance.OnUserLogout();
        Assert.Equal(0, well.Coins);
    }

    private sealed class Well : RoleManager
    {
        // Uses a command that no other manager handles.
        public Well() => On<NetCmdLaunchFailed>(NetCmdType.CMD_LAUNCH_LASER_FAILED, cmd => Coins = (int)cmd.Energy);

        public int Coins { get; private set; }

        /// <summary>
        /// Runs through the logout, which is what brings Coins from 7 back to 0 in the test.
        /// </summary>
        public override void OnClear() => Coins = 0;
    }
}
