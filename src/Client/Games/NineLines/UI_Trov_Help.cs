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
        for (var symbol = Trov_CardType.Trov; symbol < Trov_CardType.Exit; symbol++)
        {
            var plate = pages[0][(int)symbol];
            plate.SetSprite("Symbol", RoleTrov.PictureOf(symbol));
            plate.SetText(
                "Label",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(3, 3)
                        .Reverse()
                        .Select(length => $"{length}  [FFD24A]x{pays.Of(new NineRun(symbol, length))}[-]")
                )
            );
        }
        for (var line = 0; line < NineLine.Count; line++)
            foreach (var cell in new NineLine(line, default, default, 0).Way)
                pages[1][line][cell].Need<Sprite>().Colour = SlotLines.ColourOf(line);
        Tell(
            "2/Screen",
            "Trov_HelpScreen",
            pays.Of(Trov_Award.Weapons),
            pays.Of(Trov_Award.People),
            pays.Of(Trov_Award.Alike)
        );
        Tell("2/Dice", "Trov_HelpDice", pays.Dice(BetType.Big), pays.Dice(BetType.Middle));
        Tell("3/Extra", "Trov_HelpExtra", pays.WheelThree, pays.WheelFour);

        void Tell(string row, string key, params decimal[] numbers) =>
            pages.SetText(
                $"{row}/Label",
                StringTable.Instance.GetString(
                    key,
                    [.. numbers.Select(static number => number.ToString("#,0.#", CultureInfo.InvariantCulture))]
                )
            );
    }
}
