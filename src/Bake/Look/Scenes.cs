using System.Xml.Linq;
using Dorvane.Bake.Tables;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Backgrounds and other pictures that are put together from many drawings. Each is one table; <see cref="ScenePainter"/> tells what may stand there.</summary>
public static class Scenes
{
    public const string Folder = "Look/Scenes";

    // Soft and hazy pictures hide it.
    private const int Quality = 86;

    public static IEnumerable<Job> Jobs(string assets) =>
        from table in Directory.EnumerateFiles(Path.Combine(assets, Folder), "*.xml")
        from scene in Texts.Speak(assets, XElement.Load(table))
        let file = scene.Text("file")
        let drawings = scene.Descendants("thing").Select(thing => ScenePainter.Drawing(assets, thing)).Distinct()
        select new Job(file, [table, .. drawings], output =>
        {
            using var picture = new ScenePainter(assets, scene).Paint();
            using var content = picture.Encode(file.EndsWith(".jpg", StringComparison.Ordinal) ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, Quality);
            output.Write(file, content.AsSpan());
        })
        {
            Megabytes = 250,
            Settings = string.Join('\n', scene.Elements("name")),
        };
}
