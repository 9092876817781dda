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

    public static IEnumerable<Job> Jobs(string assets)
    {
        foreach (var picture in All(assets))
        {
            if (picture.Name.StartsWith(Scenery, StringComparison.Ordinal))
                continue;

            // A job runs again when its Settings change. They contain what the picture depends on besides its drawing.
            var also = string.Join(' ', picture.Also);

            // A picture in the size of its drawing may be as large as a window, and shading needs several numbers for
            // each of its pixels.
            var hasDrawingSize = picture.Units == 0;
            var needsMuchMemory = hasDrawingSize && picture.IsShaded;
            yield return new($"Look/{picture.Name}.png", [picture.File], output => Bake(picture, output))
            {
                Settings = $"{picture.Finish} {picture.Units} {picture.IsShaded} {picture.Turns} {picture.Act} {also}",
                Megabytes = needsMuchMemory ? 150 : 30,
            };
        }
    }

    public static IEnumerable<FlatPicture> All(string assets)
    {
        var table = XElement.Load(Path.Combine(assets, Table));
        var look = Path.Combine(assets, "Look");
        var directories = Directory
            .EnumerateDirectories(look, "*", SearchOption.AllDirectories)
            .Append(look)
            .Order(StringComparer.Ordinal);
        foreach (var directory in directories)
        {
            var folder = Path.GetRelativePath(look, directory).Replace('\\', '/');
            if (folder == "Creatures")
                continue;

            foreach (var picture in InFolder(directory, folder, table))
                yield return picture;
        }
    }

    public static byte[] Encode(SKBitmap picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void Bake(FlatPicture drawing, Output output)
    {
        using var picture = drawing.Paint();
        var file = Encode(picture);
        output.Write($"Look/{drawing.Name}.png", file);
        foreach (var name in drawing.Also)
            output.Write(name + ".png", file);
        if (drawing.Act.Length == 0)
            return;

        for (var frame = 0; frame < Acting.Frames; frame++)
        {
            using var shown = Acting.Show(picture, drawing.Act, frame);
            output.Write($"Look/{drawing.Name}/{frame}.png", Encode(shown));
        }
    }

    /// <param name="folder">The path of the directory below "Look", as the table has it.</param>
    private static IEnumerable<FlatPicture> InFolder(string directory, string folder, XElement table)
    {
        var folderRow = table.Elements("folder").FirstOrDefault(row => row.Attribute("path")?.Value == folder);
        folderRow ??= new XElement("folder");
        var pictureRows = folderRow.Elements("picture").ToDictionary(row => row.Attribute("name")!.Value);

        // A drawing needs no row in the table, and a row can make a variant of another drawing.
        var files = Directory.EnumerateFiles(directory, "*.svg");
        var drawings = files.Select(file => Path.GetFileNameWithoutExtension(file));
        var names = drawings.Union(pictureRows.Keys).Order(StringComparer.Ordinal);
        foreach (var name in names)
        {
            var settings = new Settings(pictureRows.GetValueOrDefault(name), folderRow, table);
            var picture = Read(directory, folder, name, settings);
            yield return picture;

            // Further pictures, in which it turns once around.
            var steps = (int)settings.Number("turns");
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

    private static FlatPicture Read(string directory, string folder, string name, Settings settings)
    {
        var finish = new Finish(
            Round: settings.Number("round"),
            Inner: settings.Number("inner"),
            Hue: settings.Number("hue"),
            Gold: settings.Number("gold")
        );

        // The drawing of a variant has another name.
        var drawing = settings.Find("of") ?? name;

        // A name without a folder belongs to the picture's own folder.
        var also = new List<string>();
        foreach (var other in settings.Also)
            also.Add(other.Contains('/') ? other : $"Look/{folder}/{other}");
        return new(
            Name: folder == "." ? name : $"{folder}/{name}",
            File: Path.Combine(directory, drawing + ".svg"),
            Finish: finish,
            Units: settings.Number("size"),
            IsShaded: settings.Find("shaded") != "no",
            Also: also,
            Turns: 0,
            Act: settings.Find("act") ?? ""
        );
    }

    /// <summary>The settings of a picture: its own, if it has any, then those of its folder and of the table.</summary>
    private readonly record struct Settings(XElement? Own, XElement Folder, XElement Table)
    {
        public string[] Also
        {
            get
            {
                var names = Own?.Attribute("also")?.Value ?? "";
                return names.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            }
        }

        public string? Find(string name)
        {
            var setting = Own?.Attribute(name) ?? Folder.Attribute(name) ?? Table.Attribute(name);
            return setting?.Value;
        }

        public float Number(string name)
        {
            var text = Find(name) ?? "0";
            return float.Parse(text, CultureInfo.InvariantCulture);
        }
    }
}
