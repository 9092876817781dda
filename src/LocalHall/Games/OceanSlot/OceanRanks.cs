/*
 * Turns the wins that SlotRanks keeps into one XML list, a row for each win in their present
 * order, and has ListFile make bytes of it.
 */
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

    /// <summary>
    /// The index comes from Select and starts at 0, so the first row gets 1. The cast keeps the
    /// fraction of Multiple: 50 gold on a bet of 20 gives 2.5, not 2.
    /// </summary>
    private static XElement WriteWin(SlotWin win, int index) =>
        RankRow.Write(
            index + 1,
            win.Player,
            win.Name,
            new XAttribute("Param", win.Gold),
            new XAttribute("Time", win.Time),
            new XAttribute("Bonus", win.Gold),
            new XAttribute("Multiple", win.Gold / (double)win.Bet),
            new XAttribute("BetGoldEachLine", win.Bet),
            new XAttribute("BonusTitle", $"Ploom_Win_{win.Kind}")
        );
}
