/*
 * Draws creatures into a picture file at the given path, replacing an old one: either one creature
 * as a film strip, or all kinds together on a labelled sheet.
 */
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Pictures for whoever draws: they are looked at and thrown away.</summary>
public static class Trials
{
    private const string Font = "Look/Fonts/NotoSansSC_900Black-gb2312.ttf";

    public static void Strip(string assets, string id, string picture)
    {
        // Throws if no kind has this ID, or if several have it.
        var kind = Creatures.Kinds(assets).Single(kind => kind.Id == id);
        using var film = FilmStrip.Of(Sculptor.Carve(Creatures.Paint(kind), kind));
        File.WriteAllBytes(picture, Pictures.Encode(film));
    }

    public static void Sheet(string assets, string picture)
    {
        var kinds = Creatures.Kinds(assets);
        var shown = new (string, SKBitmap)[kinds.Count];
        // Each pass writes only its own element, so the threads need no lock and the sheet keeps
        // the order of the kinds.
        Parallel.For(0, shown.Length, i => shown[i] = ($"{i}  {kinds[i].Name}  {kinds[i].Id}", Creatures.Paint(kinds[i]).Show(kinds[i].Picture)));
        using var face = SKTypeface.FromFile(Path.Combine(assets, Font));
        using var sheet = ContactSheet.Of(shown, face);
        File.WriteAllBytes(picture, Pictures.Encode(sheet));
    }
}
