using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>What the hall tells everybody.</summary>
public class NewsTests
{
    [Fact]
    public void A_call_costs_a_horn_and_bears_the_name_of_who_calls()
    {
        using var hall = new TestHall();
        var (nemo, ned) = (hall.LogOn(), hall.LogOn("ned_land"));
        var horn = hall.Hall.Config.m_SystemConfig.SendMessageItemID;
        var call = new CL_Cmd_SendMessage { MessageType = 5, StepNum = 255, Message = "[ned_land]/lb:ahoy: all" };
        nemo.Send(CMD_CL_SendMessage, call);
        Assert.Empty(ned.Heard.OfType<LC_Cmd_SendMessage>());

        hall.Do(() => nemo.Player.Give(horn, 1));
        nemo.Send(CMD_CL_SendMessage, call);
        var heard = ned.Hear<LC_Cmd_SendMessage>();
        Assert.Equal(($"[{nemo.Player.Role.NickName}]/lb:ahoy: all", 2), (heard.Message, heard.StepNum));
        Assert.Equal(0u, nemo.Player.Count(horn));
    }

    [Fact]
    public void Somebody_wins_every_few_minutes_and_all_hear_of_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Step(600);
        var wins = nemo.Heard.OfType<LC_Cmd_Fish_GetScoreMessage>().ToArray();
        Assert.InRange(wins.Length, 6, 20);
        Assert.All(wins, win => Assert.True(win.bGameType <= 3 && win.iGetScore >= 80 && Utility.CharToString(win.szNickName).Length > 0));
    }
}
