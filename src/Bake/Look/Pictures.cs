using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Turns flat drawings into the pictures of windows. A table contains the settings as attributes of the root, of a
/// folder or of a picture; the most specific one applies. "size": longer side in window units, 0 for the drawing's own
/// size. "shaded": "no" keeps the drawing flat. "round", "inner", "hue", "gold": see <see cref="Finish"/>. "also":
/// other names of the same picture. "turns": number of additional pictures, "coin/0" and so on, of a full turn. "act":
/// adds the frames of a gesture, "axe/0" and so on. "of": the name of another drawing in the folder, to make a variant
/// of it.
/// </summary>
public static class Pictures
{
    public const string Table = "Look/pictures.xml";

    // Drawings in this folder are used only in background scenes, and get no files of their own.
    private const string Scenery = "Scenery/";

    // The step in which a turning picture faces the viewer. Flying coins stop turning there.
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
            // Pictures in the size of their drawing may be as large as a window.
            Megabytes = one.Units == 0 && one.IsShaded ? 150 : 30,
        };

    public static IEnumerable<FlatPicture> All(string assets)
    {
        var table = XElement.Load(Path.Combine(assets, Table));
        var look = Path.Combine(assets, "Look");
        foreach (
            var place in Directory
                .EnumerateDirectories(look, "*", SearchOption.AllDirectories)
                .Append(look)
                .Order(StringComparer.Ordinal)
        )
        {
            var folder = Path.GetRelativePath(look, place).Replace('\\', '/');
            if (folder == "Creatures")
                continue;

            var rules = table.Elements("folder").FirstOrDefault(rule => rule.Attribute("path")?.Value == folder)
                ?? new XElement("folder");
            var named = rules.Elements("picture").ToDictionary(rule => rule.Attribute("name")!.Value);
            var drawn = Directory.EnumerateFiles(place, "*.svg").Select(file => Path.GetFileNameWithoutExtension(file));
            foreach (var name in drawn.Union(named.Keys).Order(StringComparer.Ordinal))
            {
                var own = named.GetValueOrDefault(name);
                string? Find(string rule) =>
                    (own?.Attribute(rule) ?? rules.Attribute(rule) ?? table.Attribute(rule))?.Value;
                float Number(string rule) => float.Parse(Find(rule) ?? "0", CultureInfo.InvariantCulture);

                var also =
                    from more in (own?.Attribute("also")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    select more.Contains('/') ? more : $"Look/{folder}/{more}";
                var picture = new FlatPicture(
                    folder == "." ? name : $"{folder}/{name}",
                    Path.Combine(place, (Find("of") ?? name) + ".svg"),
                    new(Number("round"), Number("inner"), Number("hue"), Number("gold")),
                    Number("size"),
                    Find("shaded") != "no",
                    [.. also],
                    0,
                    Find("act") ?? ""
                );
                yield return picture;
                var steps = (int)Number("turns");
                for (var step = 0; step < steps; step++)
                    yield return picture with
                    {
                        Name = $"{picture.Name}/{step}",
                        Also = [],
                        Act = "",
                        Turns = (float)(step - Front) / steps,
                    };
            }
        }
    }

    public static byte[] Encode(SKBitmap picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
