using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Flat drawings become the pictures of windows. A table says how: attributes stand on the root, on a folder or on a picture, the nearest one counts.
/// size: longer side in window units, 0 for the drawing's own; shaded: "no" keeps the drawing flat; round, inner, hue, gold: see <see cref="Finish"/>;
/// also: other names of the same picture; turns: so many more pictures, "coin/0" and on, in which it turns once around; act: frames of a gesture, "axe/0" and on; of: another drawing of the folder, for one more kind of it.
/// </summary>
public static class Pictures
{
    public const string Table = "Look/pictures.xml";

    // Only scenes show them.
    private const string Scenery = "Scenery/";

    // Flying coins stop turning at this step.
    private const int Front = 16;

    public static IEnumerable<Job> Jobs(string assets) =>
        from one in All(assets)
        where !one.Name.StartsWith(Scenery, StringComparison.Ordinal)
        select new Job($"Look/{one.Name}.png", [one.File], output =>
        {
            using var picture = one.Paint();
            var file = Encode(picture);
            foreach (var name in one.Also.Prepend($"Look/{one.Name}"))
                output.Write(name + ".png", file);
            for (var frame = 0; frame < Acting.Frames && one.Act.Length > 0; frame++)
            {
                using var shown = Acting.Show(picture, one.Act, frame);
                output.Write($"Look/{one.Name}/{frame}.png", Encode(shown));
            }
        })
        {
            Settings = $"{one.Finish} {one.Units} {one.IsShaded} {one.Turns} {one.Act} {string.Join(' ', one.Also)}",
            // Those with a size of their own may be as large as a window.
            Megabytes = one.Units == 0 && one.IsShaded ? 150 : 30,
        };

    public static IEnumerable<FlatPicture> All(string assets)
    {
        var table = XElement.Load(Path.Combine(assets, Table));
        var look = Path.Combine(assets, "Look");
        foreach (var place in Directory.EnumerateDirectories(look, "*", SearchOption.AllDirectories).Append(look).Order(StringComparer.Ordinal))
        {
            var folder = Path.GetRelativePath(look, place).Replace('\\', '/');
            if (folder == "Creatures")
                continue;

            var rules = table.Elements("folder").FirstOrDefault(rule => rule.Attribute("path")?.Value == folder) ?? new XElement("folder");
            var named = rules.Elements("picture").ToDictionary(rule => rule.Attribute("name")!.Value);
            var drawn = Directory.EnumerateFiles(place, "*.svg").Select(file => Path.GetFileNameWithoutExtension(file));
            foreach (var name in drawn.Union(named.Keys).Order(StringComparer.Ordinal))
            {
                var own = named.GetValueOrDefault(name);
                string? Find(string rule) => (own?.Attribute(rule) ?? rules.Attribute(rule) ?? table.Attribute(rule))?.Value;
                float Number(string rule) => float.Parse(Find(rule) ?? "0", CultureInfo.InvariantCulture);

                var also = from more in (own?.Attribute("also")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
                           select more.Contains('/') ? more : $"Look/{folder}/{more}";
                var picture = new FlatPicture(folder == "." ? name : $"{folder}/{name}", Path.Combine(place, (Find("of") ?? name) + ".svg"),
                    new(Number("round"), Number("inner"), Number("hue"), Number("gold")), Number("size"), Find("shaded") != "no", [.. also], 0, Find("act") ?? "");
                yield return picture;
                var steps = (int)Number("turns");
                for (var step = 0; step < steps; step++)
                    yield return picture with { Name = $"{picture.Name}/{step}", Also = [], Act = "", Turns = (float)(step - Front) / steps };
            }
        }
    }

    public static byte[] Encode(SKBitmap picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
