/*
 * Breaks the connection in the slot's shell game and checks that a pick is answered and paid
 * exactly once after the link returns. Journey supplies the client and the hall over real sockets.
 * The test fixes the reels so that the shell game opens, silences the hall, picks a shell and lets
 * the link time out. It then compares the sum on the client's screen with the gold in the hall's
 * own account, and picks another shell to show that the game goes on.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.LogOn;
using Dorvane.LocalHall.Games.OceanSlot;
using static Dorvane.Client.Games.OceanSlot.OceanSymbol;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests a connection that breaks in a bonus game, with real sockets.</summary>
public sealed class SlotLinkTests : IDisposable
{
    private readonly Journey m_Trip = new(hasTables: true);

    public void Dispose() => m_Trip.Dispose();

    [Theory, InlineData(false), InlineData(true)]
    public async Task Shells_go_on_when_the_link_is_back_whether_the_question_was_lost_or_its_answer(bool hasArrived)
    {
        await m_Trip.EnterAsGuest();
        var hall = m_Trip.Hall;
        hall.Rooms.Switches.IsLucky = true;
        hall.Get<OceanSwitches>().Cells =
        [BONUS, BONUS, BONUS, haixing, hailuo, xia, haima, haixing, hailuo, xia, haima, haixing, hailuo, xia, haima];
        GlobalHallUIMgr.Instance.GameLogicMgr.Enter(GameKind.GameKind_PloomReels);
        await See("Bottom/Start");
        m_Trip.Tap("Bottom/Start");
        await See("Tip/ConfirmBtn");
        m_Trip.Client.Player.Step(0.5f);
        m_Trip.Tap("Tip/ConfirmBtn");
        // Read after the spin and before the first shell, so that only the shells can change the
        // difference.
        var before = GoldInHall();
        var me = PlayerRole.Instance.RoleMe.GetUserID();

        hall.Faults.Silent = true;
        m_Trip.Tap("AllShell/Shell22");
        // In this case the hall has handled the pick, but its answer never reaches the client.
        // When the client asks again, the hall must not pay a second time.
        if (hasArrived)
            await hall.Do(() => Pick(hall.Entrance.SessionOf(me)!, 1));
        m_Trip.Client.Step(seconds: 7);
        await m_Trip.Until(() => !NetServices.Instance.IsConnected, "the end of the link");
        m_Trip.Client.Step(seconds: 16);
        hall.Faults.Silent = false;
        await m_Trip.Until(() => Sum() > 0, "the shell's answer");
        m_Trip.Client.Player.Step(1);
        // Each point of the sum is worth 100 gold here, so a sum of 5 means 500. A pick that was
        // paid twice would show up in the account, though not on the screen.
        Assert.Equal(before + 100 * Sum(), GoldInHall());

        var first = Sum();
        m_Trip.Tap("AllShell/Shell15");
        await m_Trip.Until(() => Sum() > first, "the next shell's");
        Assert.Equal(before + 100 * Sum(), GoldInHall());
    }

    /// <summary>
    /// Hands the hall a finished frame directly, past the socket.
    /// </summary>
    private static void Pick(INetHandler link, byte shell)
    {
        var cmd = new CM_Pkt_PloomSmallGame { byCellSel = shell };
        cmd.SetCmdType(NetCmdType.CMD_CL_PloomSmallGame);
        var frame = NetCmdHelper.CmdToBytes(cmd, 0)!;
        link.Handle(frame, 0, frame.Length);
    }

    private Task See(string path) => m_Trip.Until(() => m_Trip.Client.Stage.Find(path) is { Visible: true }, path);

    /// <summary>
    /// Cuts off the first character of the text, a sign before the number.
    /// </summary>
    private int Sum() => int.Parse(m_Trip.Client.Player.Texts("Game").Single()[1..]);

    private long GoldInHall() => m_Trip.Hall.Accounts.Find(PlayerRole.Instance.RoleMe.GetUserID())!.Balances.Gold;
}
