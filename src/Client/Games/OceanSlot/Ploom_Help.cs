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
        for (var symbol = OceanSymbol.haixing; symbol <= OceanSymbol.WILD; symbol++)
            pages.SetText(
                $"0/{symbol}/Label",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(2, 4)
                        .Reverse()
                        .Where(length => pays.Of(symbol, length) > 0)
                        .Select(length => $"{length}  [FFD24A]x{pays.Of(symbol, length)}[-]")
                )
            );
        pages.SetText(
            "2/Spins/Label",
            StringTable.Instance.GetString("Ploom_HelpSpins", pays.FreeSpins(3), pays.FreeSpins(4), pays.FreeSpins(5))
        );
        pages.SetText(
            "3/Cards/Label",
            StringTable.Instance.GetString("Ploom_HelpCards", Utility.NumberToStr(RolePloom.Config.MulToolsBet))
        );
    }
}
