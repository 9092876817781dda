/*
 * Checks sending a call: with the price in the bag it goes out, while a blank text or a closed
 * link makes it fail.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests.Player;

public class RoleMessageTests
{
    [Fact]
    public void A_call_goes_out_once_it_is_paid_for_and_a_dead_link_is_no_success()
    {
        using var player = new TestRole();
        var system = FishConfig.Instance.m_SystemConfig;
        player.Receive(NetCmdType.CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new()
            {
                ItemOnlyID = 1,
                ItemID = system.SendMessageItemID,
                ItemSum = system.SendMessageItemSum,
            },
        });
        Assert.True(player.Role.RoleMessage.SendMessageToServer("ahoy: all", 0xFFFF00, 2, 1));
        var call = player.Sent<CL_Cmd_SendMessage>();
        // The client puts the name in front: 6 characters for [Nemo], 4 for /lb: and 9 for the
        // text make 19.
        Assert.Equal(("[Nemo]/lb:ahoy: all", 19, 5), (call.Message, call.MessageSize, call.MessageType));

        Assert.False(player.Role.RoleMessage.SendMessageToServer("   ", 0xFFFF00, 2, 1));
        // Reading Tip also closes it, so the null below speaks for the last call alone.
        _ = player.Tip;
        NetServices.Instance.Disconnect();
        Assert.False(player.Role.RoleMessage.SendMessageToServer("ahoy", 0xFFFF00, 2, 1));
        Assert.Null(player.Tip);
    }
}
