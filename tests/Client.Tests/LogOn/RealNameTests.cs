/*
 * Opens the identity window on a client with a player's role and checks what it shows when server
 * data arrives and time passes. Commands go in through TestRole.Receive, and the stage is searched
 * by path after a step, where a missing node means that the part is not shown.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>The window in which players verify their identity.</summary>
public sealed class RealNameTests : IDisposable
{
    /// <summary>
    /// A long, because the number exceeds the range of int.
    /// </summary>
    private const long Phone = 13800138000;

    private readonly TestRole m_Role = new();

    public void Dispose() => m_Role.Dispose();

    [Theory, InlineData(0, true), InlineData(Phone, false)]
    public void The_gift_is_promised_and_shown_only_for_the_first_phone(long bound, bool isPromised)
    {
        GlobalHallUIMgr.Instance.ShowRealnameAuth();
        // The player's data may arrive after the window has opened.
        m_Role.Receive(
            CMD_LC_LoadUserEntity,
            new LC_Cmd_LoadUserEntity { UserEntityInfo = new() { Phone = (ulong)bound } }
        );
        m_Role.Client.Step();
        // A bound number of 0 means that the player has no phone yet, and only then is there a
        // gift to list. The same flag decides below whether the successful answer opens a box.
        Assert.Equal(isPromised, m_Role.Client.Stage.Find("RealnameAuth/GiftList/Grid") is not null);
        m_Role.Receive(LC_Cmd_RealnameAuth, new LC_Pkt_RealnameAuth
        {
            iTelphone = Phone,
            szRealname = "Nemo",
            szIdentity = "",
        });
        m_Role.Client.Step(2);
        Assert.Equal(isPromised, m_Role.Client.Stage.Find("TipBox_0/OK") is not null);
    }

    [Fact]
    public void The_number_outlives_the_wait_for_another_code()
    {
        GlobalHallUIMgr.Instance.ShowRealnameAuth();
        m_Role.Client.Player.Tap("RealnameAuth/Phone");
        m_Role.Client.Player.Type($"{Phone}");
        m_Role.Client.Player.Tap("RealnameAuth/CodeRow/GetCode");
        m_Role.Client.Step(101);
        // The field is looked up anew after the 101 steps, so the check also holds if the window
        // has rebuilt its widgets meanwhile.
        Assert.Equal($"{Phone}", m_Role.Client.Player.Find("RealnameAuth/Phone").Need<TextField>().Text);
    }
}
