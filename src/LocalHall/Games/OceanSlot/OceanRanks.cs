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
            Say("Index", index + 1),
            Say("FaceID", 0),
            Say("UserID", win.Player),
            Say("Gender", 0),
            Say("Name", win.Name),
            Say("TitleID", 0),
            Say("VipLevel", 0),
            Say("Param", win.Gold),
            Say("Time", win.Time),
            Say("Bonus", win.Gold),
            Say("Multiple", win.Gold / (double)win.Bet),
            Say("BetGoldEachLine", win.Bet),
            Say("BonusTitle", $"Ploom_Win_{win.Kind}")
        );

    private static XAttribute Say(string name, object value) =>
        new(name, string.Create(CultureInfo.InvariantCulture, $"{value}"));
}
