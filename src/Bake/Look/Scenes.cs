using System.Xml.Linq;
using Dorvane.Bake.Tables;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Backgrounds and other pictures that consist of many drawings. An XML file describes each; <see cref="ScenePainter"/>
/// lists its elements.
/// </summary>
public static class Scenes
{
    public const string Folder = "Look/Scenes";

    // JPEG quality: soft and hazy pictures hide the loss.
    private const int Quality = 86;

    public static IEnumerable<Job> Jobs(string assets)
    {
        var tables = Directory.EnumerateFiles(Path.Combine(assets, Folder), "*.xml");
        foreach (var table in tables)
        {
            // A scene with texts is painted once for each language.
            var scenes = Texts.Speak(assets, XElement.Load(table));
            foreach (var scene in scenes)
                yield return JobOf(assets, table, scene);
        }
    }

    private static Job JobOf(string assets, string table, XElement scene)
    {
        var things = scene.Descendants("thing");
        var drawings = things.Select(thing => ScenePainter.DrawingFile(assets, thing)).Distinct();

        // The texts that are painted into the scene. Their styles aren't in the source files.
        var signs = scene.Elements("name").ToList();
        var signStyles = signs.Select(sign => $"{sign} {SceneSigns.StyleOf(sign)}");
        var fonts = signs.Count > 0 ? SceneSigns.FontFiles(assets) : [];

        string[] sources = [table, .. drawings, .. fonts];
        return new(scene.Text("file"), sources, output => Bake(assets, scene, output))
        {
            Megabytes = 250,
            Settings = string.Join('\n', signStyles),
        };
    }

    private static void Bake(string assets, XElement scene, Output output)
    {
        var file = scene.Text("file");
        using var picture = new ScenePainter(assets, scene).Paint();
        var content = Path.GetExtension(file) switch
        {
            ".ico" => IconFile.Encode(picture),
            ".jpg" => Encode(picture, SKEncodedImageFormat.Jpeg),
            _ => Encode(picture, SKEncodedImageFormat.Png),
        };
        output.Write(file, content);

        var plainFile = scene.Attribute("plain")?.Value;
        if (plainFile is not null)
            output.Write(plainFile, PlainBitmap.Write(picture));
    }

    private static byte[] Encode(SKBitmap picture, SKEncodedImageFormat format)
    {
        using var content = picture.Encode(format, Quality);
        return content.ToArray();
    }
}
