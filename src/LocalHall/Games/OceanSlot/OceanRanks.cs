using System.Globalization;
using System.Xml.Linq;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>The day's greatest wins at the ocean slot, and the ranking file that clients download.</summary>
internal sealed class OceanRanks : SlotRanks
{
    protected override ushort UsualKind => 1;

    public byte[] Write()
    {
        var list = new XElement("PloomRank", new XAttribute("TypeID", 0), Wins.Select(WriteWin));
        return ListFile.Write(new XElement("PloomRanks", list));
    }

    private static XElement WriteWin(SlotWin win, int index) =>
        new(
            "Rank",
            Attribute("Index", index + 1),
            Attribute("FaceID", 0),
            Attribute("UserID", win.Player),
            Attribute("Gender", 0),
            Attribute("Name", win.Name),
            Attribute("TitleID", 0),
            Attribute("VipLevel", 0),
            Attribute("Param", win.Gold),
            Attribute("Time", win.Time),
            Attribute("Bonus", win.Gold),
            Attribute("Multiple", win.Gold / (double)win.Bet),
            Attribute("BetGoldEachLine", win.Bet),
            Attribute("BonusTitle", $"Ploom_Win_{win.Kind}")
        );

    private static XAttribute Attribute(string name, object value) =>
        new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}
