/*
 * Checks that printing a command to the log masks secret fields and still shows the others, with
 * the host collecting the printed lines.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Headless;

namespace Dorvane.Client.Tests.Net.Commands;

public class PrintMembersTests
{
    [Fact]
    public void A_printed_command_shows_what_is_in_it_but_no_secret()
    {
        var host = new HeadlessHost();
        using var client = new RunningClient(host);

        // IsFirOrSecPass has "Pass" in its name but must stay readable, so masking may not go by
        // that part of a name.
        var logOn = new CL_Cmd_PhoneLogonCheck { PhoneNumber = 13912345678, Password = 4711, PasswordCrc2 = 815, IsFirOrSecPass = true };
        PrintMembers.Print(typeof(CL_Cmd_PhoneLogonCheck), logOn);
        // Fields left unset are printed too: numbers as 0 and the absent tail as null.
        PrintMembers.Print(typeof(NetCmdCatched), new NetCmdCatched { GoldNum = 500 });

        var lines = string.Join('\n', host.Lines);
        Assert.DoesNotMatch("13912345678|4711|815", lines);
        Assert.Contains("PrintMembers:  CL_Cmd_PhoneLogonCheck----- PhoneNumber = ***\t", lines);
        Assert.Contains("IsFirOrSecPass = True\t", lines);
        Assert.Contains("GoldNum = 500\tTotalNum = 0\tbyCrazyMultiple = 0\tFishs = null\t", lines);
    }
}
