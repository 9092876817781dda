using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>The day's greatest wins at the ocean slot, and the file that clients read them from.</summary>
internal sealed class OceanRanks
{
    private const int Most = 20, Regulars = 6;

    public int Day { get; set; }

    public List<OceanWin> Wins { get; set; } = [];

    /// <summary>A new day begins with the wins of those who are always here.</summary>
    public void Open(Hall hall)
    {
        if (Day == hall.Day && Wins.Count > 0)
            return;
        (Day, Wins) = (hall.Day, []);
        var chance = new Random(Day);
        for (var i = 0; i < Regulars; i++)
        {
            var bet = 100 * (1 + chance.Next(20));
            Add(new(Company.AnyName(chance, hall.SpeaksEnglish), 0, bet, bet * chance.Next(500, 4000), 1, hall.Now - chance.Next(600, 7200)));
        }
    }

    public void Add(OceanWin win) => Wins = [.. Wins.Append(win).OrderByDescending(static one => one.Gold).Take(Most)];

    public byte[] Write() => Encoding.UTF8.GetBytes(new XElement("PloomRanks", new XElement("PloomRank", new XAttribute("TypeID", 0), Wins.Select(static (win, place) => new XElement(
        "Rank",
        Say("Index", place + 1), Say("FaceID", 0), Say("UserID", win.Player), Say("Gender", 0), Say("Name", win.Name), Say("TitleID", 0), Say("VipLevel", 0),
        Say("Param", win.Gold), Say("Time", win.Time), Say("Bonus", win.Gold), Say("Multiple", win.Gold / (double)win.Bet), Say("BetGoldEachLine", win.Bet),
        Say("BonusTitle", $"Ploom_Win_{win.Kind}"))))).ToString());

    private static XAttribute Say(string name, object value) => new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}

internal sealed record OceanWin(string Name, uint Player, int Bet, long Gold, ushort Kind, long Time);
