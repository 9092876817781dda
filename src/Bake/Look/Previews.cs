using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Draws preview pictures for artists. They aren't part of the game.</summary>
public static class Previews
{
    private const string Font = "Look/Fonts/NotoSansSC_900Black-gb2312.ttf";

    public static void Strip(string assets, string id, string picture)
    {
        var kind = Creatures.Kinds(assets).Single(kind => kind.Id == id);
        using var film = FilmStrip.Of(Sculptor.Carve(Creatures.Paint(kind), kind));
        File.WriteAllBytes(picture, Pictures.Encode(film));
    }

    public static void Sheet(string assets, string picture)
    {
        var kinds = Creatures.Kinds(assets);
        Show(assets, picture, 400, kinds.Count, i =>
            ($"{i}  {kinds[i].Name}  {kinds[i].Id}", Creatures.Paint(kinds[i]).Show(kinds[i].Picture))
        );
    }

    /// <summary>
    /// Draws all pictures whose names begin with <paramref name="start"/>, such as "Icons/", side by side.
    /// </summary>
    public static void Sheet(string assets, string picture, string start, int cell)
    {
        var drawings = Pictures
            .All(assets)
            .Where(drawing => drawing.Name.StartsWith(start, StringComparison.Ordinal))
            .ToList();
        Show(assets, picture, cell, drawings.Count, i => (Path.GetFileName(drawings[i].Name), drawings[i].Paint()));
    }

    public static void Show(string assets, string picture, int cell, int count, Func<int, (string, SKBitmap)> paint)
    {
        var shown = new (string, SKBitmap)[count];
        Parallel.For(0, count, i => shown[i] = paint(i));
        using var face = SKTypeface.FromFile(Path.Combine(assets, Font));
        using var sheet = ContactSheet.Of(shown, face, cell);
        File.WriteAllBytes(picture, Pictures.Encode(sheet));
    }
}
