using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Flat drawings become the pictures of windows. A table says how: attributes stand on the root, on a folder or on a picture, the nearest one counts.
/// size: longer side in window units; shaded: "no" keeps the drawing flat; round, inner, hue, gold: see <see cref="Finish"/>;
/// of: another drawing of the folder, for one more kind of it.
/// </summary>
public static class Pictures
{
    public const string Table = "Look/pictures.xml";

    // Windows may be drawn at twice their size.
    private const int PixelsPerUnit = 2;

    public static IEnumerable<Job> Jobs(string assets)
    {
        var table = XElement.Load(Path.Combine(assets, Table));
        var look = Path.Combine(assets, "Look");
        foreach (var place in Directory.EnumerateDirectories(look, "*", SearchOption.AllDirectories).Append(look))
        {
            var folder = Path.GetRelativePath(look, place).Replace('\\', '/');
            if (folder == "Creatures")
                continue;

            var rules = table.Elements("folder").FirstOrDefault(rule => rule.Attribute("path")?.Value == folder) ?? new XElement("folder");
            var named = rules.Elements("picture").ToDictionary(rule => rule.Attribute("name")!.Value);
            var drawn = Directory.EnumerateFiles(place, "*.svg").Select(file => Path.GetFileNameWithoutExtension(file));
            foreach (var name in drawn.Union(named.Keys))
            {
                var own = named.GetValueOrDefault(name);
                string? Find(string rule) => (own?.Attribute(rule) ?? rules.Attribute(rule) ?? table.Attribute(rule))?.Value;
                float Number(string rule) => float.Parse(Find(rule) ?? "0", CultureInfo.InvariantCulture);

                var source = Path.Combine(place, (Find("of") ?? name) + ".svg");
                var finish = new Finish(Number("round"), Number("inner"), Number("hue"), Number("gold"));
                var (size, shaded) = ((int)(Number("size") * PixelsPerUnit), Find("shaded") != "no");
                var path = $"Look/{(folder == "." ? "" : folder + "/")}{name}.png";
                yield return new(path, [source], output => output.Write(path, Paint(Drawing.Load(source), finish, size, shaded)))
                {
                    Settings = $"{finish} {size} {shaded}",
                };
            }
        }
    }

    private static byte[] Paint(Drawing drawing, Finish finish, int size, bool shaded)
    {
        using var picture = shaded ? Painting.Of(drawing, finish, size * 2).Show(size) : drawing.Sheet(size);
        if (!shaded)
            foreach (var layer in drawing.Layers)
                drawing.Paint(picture, layer);
        return Encode(picture);
    }

    public static byte[] Encode(SKBitmap picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
