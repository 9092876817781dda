using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Draws preview pictures for artists. They aren't part of the game.</summary>
public static class Previews
{
    private const string Font = "Look/Fonts/NotoSansSC_900Black-gb2312.ttf";

    public static void Strip(string assets, string id, string file)
    {
        var kind = Creatures.Kinds(assets).Single(kind => kind.Id == id);
        var relief = Sculptor.Carve(Creatures.Paint(kind), kind);
        using var film = FilmStrip.Of(relief);
        File.WriteAllBytes(file, Pictures.Encode(film));
    }

    public static void Sheet(string assets, string file)
    {
        var kinds = Creatures.Kinds(assets);
        Show(assets, file, cellWidth: 400, kinds.Count, Paint);

        (string, SKBitmap) Paint(int number)
        {
            var kind = kinds[number];
            var picture = Creatures.Paint(kind).Show(kind.Picture);
            return ($"{number}  {kind.Name}  {kind.Id}", picture);
        }
    }

    /// <summary>
    /// Draws all pictures whose names begin with <paramref name="start"/>, such as "Icons/", side by side.
    /// </summary>
    public static void Sheet(string assets, string file, string start, int cellWidth)
    {
        var drawings = Pictures
            .All(assets)
            .Where(drawing => drawing.Name.StartsWith(start, StringComparison.Ordinal))
            .ToList();
        Show(assets, file, cellWidth, drawings.Count, Paint);

        (string, SKBitmap) Paint(int number)
        {
            var name = Path.GetFileName(drawings[number].Name);
            return (name, drawings[number].Paint());
        }
    }

    /// <param name="paint">Returns the name and the picture for an index below <paramref name="count"/>.</param>
    public static void Show(string assets, string file, int cellWidth, int count, Func<int, (string, SKBitmap)> paint)
    {
        var pictures = new (string, SKBitmap)[count];
        Parallel.For(0, count, i => pictures[i] = paint(i));
        using var face = SKTypeface.FromFile(Path.Combine(assets, Font));
        using var sheet = ContactSheet.Of(pictures, face, cellWidth);
        File.WriteAllBytes(file, Pictures.Encode(sheet));
    }
}
