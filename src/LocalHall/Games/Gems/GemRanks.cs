using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games.Gems;

/// <summary>The day's greatest groups, rounds and balls, and the file that clients read them from.</summary>
internal sealed class GemRanks
{
    public const byte Group = 0, Round = 1, Ball = 2;

    private const int Most = 20, Regulars = 6;

    public int Day { get; set; }

    public List<GemWin> Wins { get; set; } = [];

    /// <summary>A new day begins with the wins of those who are always here.</summary>
    public void Open(Hall hall)
    {
        if (Day == hall.Day && Wins.Count > 0)
            return;
        (Day, Wins) = (hall.Day, []);
        var chance = new Random(Day);
        for (var i = 0; i < 3 * Regulars; i++)
        {
            var (size, bet) = (chance.Next(7, 12), 100 * (1 + chance.Next(20)));
            Add(new((byte)(i % 3), Company.AnyName(chance, hall.SpeaksEnglish), 0, (DiamondType)chance.Next(1, 16), size, bet, bet * chance.Next(20, 400), hall.Now - chance.Next(600, 7200)));
        }
    }

    public void Add(GemWin win) => Wins =
    [
        .. Wins.Where(one => one.Type != win.Type),
        .. Wins.Where(one => one.Type == win.Type).Append(win).OrderByDescending(static one => one.Gold).Take(Most),
    ];

    public byte[] Write() => ListFile.Write(new XElement("QuibRanks", Wins.GroupBy(static win => win.Type).Select(static list => new XElement(
        "QuibRank", Say("TypeID", list.Key), list.Select(static (win, place) => new XElement(
            "Rank",
            Say("Index", place), Say("FaceID", 0), Say("UserID", win.Player), Say("Gender", 0), Say("Name", win.Name), Say("TitleID", 0), Say("VipLevel", 0), Say("Param", win.Gold),
            Say("GemKind", (int)win.Gem), Say("GemNum", win.Size), Say("Time", win.Time), Say("Bonus", win.Gold), Say("Multiple", Math.Round(win.Gold / (double)win.Bet, 1))))))));

    private static XAttribute Say(string name, object value) => new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}

internal sealed record GemWin(byte Type, string Name, uint Player, DiamondType Gem, int Size, long Bet, long Gold, long Time);
