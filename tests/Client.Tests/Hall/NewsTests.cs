/*
 * Checks what reaches players beyond their own actions: paid calls, the arrival of ranked players,
 * invented wins, and names and pages in the chosen language. One guest usually acts while another,
 * logged on before, listens. Counts are taken from the listener's Heard, so it has to be emptied
 * before each event that is counted. The language test changes a preference of the running hall
 * and compares the same queries before and after.
 */
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what the hall announces to all players, and in which language.</summary>
public class NewsTests
{
    [Fact]
    public void A_call_costs_a_horn_and_bears_the_name_of_who_calls()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        var horn = hall.Hall.Config.m_SystemConfig.SendMessageItemID;
        var call = new CL_Cmd_SendMessage
        {
            MessageType = 5,
            StepNum = 255,
            Message = "[ned_land]/lb:ahoy: all",
        };
        nemo.Send(CMD_CL_SendMessage, call);
        // Without a horn the call reaches nobody.
        Assert.Empty(ned.Heard.OfType<LC_Cmd_SendMessage>());

        hall.Do(() => nemo.Player.Give(horn, 1));
        nemo.Send(CMD_CL_SendMessage, call);
        var heard = ned.Hear<LC_Cmd_SendMessage>();
        Assert.Equal(($"[{nemo.Player.Role.NickName}]/lb:ahoy: all", 2), (heard.Message, heard.StepNum));
        Assert.Equal(0u, nemo.Player.Count(horn));
    }

    [Fact]
    public void A_player_of_rank_is_announced_when_he_logs_on_and_once_in_ten_minutes()
    {
        using var hall = new TestHall();
        var ned = hall.LogOn("ned_land");
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Role.VipLevel = 3);
        // The array is filled from left to right, so the order matters: a reconnection is silent,
        // the first log on is announced, and a second one soon after is not.
        Assert.Equal([0, 1, 0], new[] { Announced(Return), Announced(LogOn), Announced(LogOn) });
        // One second more than ten minutes, so the next log on counts again, though a reconnection
        // still doesn't.
        hall.Step(601);
        Assert.Equal([0, 1], new[] { Announced(Return), Announced(LogOn) });

        int Announced(Action come)
        {
            ned.Heard.Clear();
            come();
            return ned.Heard.OfType<LC_Cmd_Fish_SendVipMessage>().Count();
        }

        void LogOn() => nemo = hall.LogOn();

        // Return uses the account's current key on a new link, unlike LogOn, and replaces the
        // guest that later calls work with.
        void Return()
        {
            nemo.HangUp();
            nemo = nemo.Return();
        }
    }

    [Fact]
    public void Somebody_wins_every_few_minutes_and_all_hear_of_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Step(3600);
        var wins = nemo.Heard.OfType<LC_Cmd_Fish_GetScoreMessage>().ToArray();
        // Over 3600 seconds this allows an average gap of about 35 to 100 seconds between wins.
        Assert.InRange(wins.Length, 36, 103);
        Assert.All(wins, static win =>
            Assert.True(win.bGameType <= 3 && Utility.CharToString(win.szNickName).Length > 0)
        );
        // No red packet that is announced holds more than the room's card in the lobby promises.
        var rules = new TableRules(hall.Hall.Config, TestClient.Assets, static _ => { });
        var packets = wins.Where(win => rules.Fish.HongBaoFishID.Contains(win.usFishType)).ToArray();
        Assert.NotEmpty(packets);
        // The upper limit is what this fish yields at the highest rate of the room named in the
        // win.
        Assert.All(packets, win =>
            Assert.InRange(win.iGetScore, 1, rules.MedalsOf((byte)win.usFishType, rules.Room(win.bGameType)!.MaxRate))
        );
        Assert.All(wins.Except(packets), static win => Assert.True(win.iGetScore >= 80));
    }

    [Fact]
    public void The_hall_speaks_the_language_that_its_player_has_chosen()
    {
        using var hall = new TestHall();
        // Name and town of one of the hall's regulars, and whether a bot of the contests has an English name.
        (string, string, bool) Names()
        {
            var nemo = hall.LogOn();
            tagQueryRoleInfoClient CardOf(uint who) =>
                nemo.Ask<LC_Cmd_QueryUserOnce>(
                    CMD_CL_QueryUserByUserID,
                    new CL_Cmd_QueryUserByUserID { dwDestUserID = who }
                ).RoleInfo;
            return (
                CardOf(9_000_001).NickName,
                CardOf(9_000_001).IPAddress,
                char.IsAscii(CardOf(7_000_000).NickName[0])
            );
        }
        // Whether the names in the day's rankings of the ocean slot, the gem game and the runner game are English.
        bool[] AreEnglish() =>
            [
                .. ((string[])["ploom", "quib", "skellan"]).Select(game =>
                {
                    byte[] file = [];
                    hall.Do(() => file = hall.Hall.Publish($"xml/rank{game}_2024_5_1.xml")!);
                    // Distinct and Single together demand that a ranking has rows and that they
                    // are all in one kind of script; a mixture or an empty ranking throws.
                    return XElement
                        .Parse(Encoding.UTF8.GetString(file))
                        .Descendants("Rank")
                        .Select(static row => char.IsAscii(row.Attribute("Name")!.Value[0]))
                        .Distinct()
                        .Single();
                }),
            ];
        Assert.Equal(("Old Ben", "Bristol", true), Names());
        Assert.Equal([true, true, true], AreEnglish());
        hall.Host.Preferences.Set("customlanguage", StringTable.DefaultLanguage);
        // Names logs on anew, so the new language is seen by a player who comes after the change.
        Assert.Equal(("船长老王", "舟山", false), Names());
        Assert.Equal([false, false, false], AreEnglish());
        foreach (var page in (string[])["/api/notice/update", "/index/index/contact", "/index/index/h5games"])
        {
            Assert.Matches("[\\u4e00-\\u9fff]", Regex.Unescape(hall.Browse(page + "?lang=ChineseSimplified")!));
            Assert.DoesNotMatch("[\\u4e00-\\u9fff]", Regex.Unescape(hall.Browse(page + "?lang=English")!));
        }
    }
}
