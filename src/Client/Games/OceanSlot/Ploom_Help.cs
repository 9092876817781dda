/*
 * Fills the labels of the help pages from the odds, the string table and the slot's configuration,
 * so the figures shown follow that data.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Help pages: what the symbols pay, and the slot's special features.</summary>
[Layout("PloomRes/Prefab/", "Ploom_Help")]
public sealed class Ploom_Help : SlotHelpWnd
{
    protected override void ShowPays(Node pages, XElement odds)
    {
        var pays = new OceanPays(odds);
        // SCATTER and BONUS come after WILD and so get no pay rows. The symbol's enum name is part
        // of the path, so renaming one breaks the lookup of its label.
        for (var symbol = OceanSymbol.haixing; symbol <= OceanSymbol.WILD; symbol++)
            pages.SetText($"0/{symbol}/Label", TextOf(symbol, pays));
        var spins = StringTable.Instance.GetString(
            "Ploom_HelpSpins",
            pays.FreeSpins(3),
            pays.FreeSpins(4),
            pays.FreeSpins(5)
        );
        var highestBet = Utility.NumberToStr(RolePloom.Config.MulToolsBet);
        pages.SetText("2/Spins/Label", spins);
        pages.SetText("3/Cards/Label", StringTable.Instance.GetString("Ploom_HelpCards", highestBet));
    }

    /// <summary>What runs of a symbol pay, the longest first. Lengths that pay nothing are left out.</summary>
    private static string TextOf(OceanSymbol symbol, OceanPays pays)
    {
        var rows = new List<string>();
        // Runs of one are not looked up, so a pay for them would not appear.
        for (var length = OceanLine.Columns; length >= 2; length--)
        {
            var pay = pays.Of(symbol, length);
            if (pay > 0)
                rows.Add($"{length}  [FFD24A]x{pay}[-]");
        }
        return string.Join('\n', rows);
    }
}
