/*
 * Fills the help window from the hall's odds. ShowPays wraps the XML in one NinePays, and the
 * numbers on the pages come from it: a plate for each symbol on page 0, texts on pages 2 and 3.
 * Page 1 needs no odds and colours the cells of each line. Nodes are found by child index, so
 * their order in the prefab must match the symbols' values and the numbering of lines and cells.
 */
using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// Help pages: what the symbols pay, where the lines run, and how the bonus wheel and the dice game are played.
/// </summary>
[Layout("TrovRes/Prefab/UI/", "UI_Trov_Help")]
public sealed class UI_Trov_Help : SlotHelpWnd
{
    protected override void ShowPays(Node pages, XElement odds)
    {
        var pays = new NinePays(odds);
        var symbolPage = pages[0];
        // Exit is the exclusive end, so it needs no plate.
        for (var symbol = Trov_CardType.Trov; symbol < Trov_CardType.Exit; symbol++)
            ShowSymbol(symbolPage[(int)symbol], symbol, pays);
        var linePage = pages[1];
        for (var line = 0; line < NineLine.Count; line++)
            foreach (var cell in NineLine.CellsOf(line))
                linePage[line][cell].Need<Sprite>().Colour = SlotLines.ColourOf(line);

        var weapons = pays.Of(Trov_Award.Weapons);
        var people = pays.Of(Trov_Award.People);
        var alike = pays.Of(Trov_Award.Alike);
        SetText("2/Screen", "Trov_HelpScreen", weapons, people, alike);
        SetText("2/Dice", "Trov_HelpDice", pays.Dice(BetType.Big), pays.Dice(BetType.Middle));
        SetText("3/Extra", "Trov_HelpExtra", pays.WheelThree, pays.WheelFour);

        void SetText(string row, string key, params decimal[] numbers)
        {
            // Groups thousands and keeps at most one decimal, whatever the player's culture:
            // 1234.56 becomes "1,234.6", and 2.0 becomes "2".
            var texts = numbers.Select(static number => number.ToString("#,0.#", CultureInfo.InvariantCulture));
            pages.SetText($"{row}/Label", StringTable.Instance.GetString(key, [.. texts]));
        }
    }

    /// <summary>Shows a symbol with what five, four and three of it pay.</summary>
    private static void ShowSymbol(Node plate, Trov_CardType symbol, NinePays pays)
    {
        plate.SetSprite("Symbol", RoleTrov.PictureOf(symbol));
        plate.SetText("Label", $"{PayOf(5)}\n{PayOf(4)}\n{PayOf(3)}");

        string PayOf(int length) => $"{length}  [FFD24A]x{pays.Of(new NineRun(symbol, length))}[-]";
    }
}
