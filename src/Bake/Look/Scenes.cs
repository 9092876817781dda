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

    public static IEnumerable<Job> Jobs(string assets) =>
        from table in Directory.EnumerateFiles(Path.Combine(assets, Folder), "*.xml")
        from scene in Texts.Speak(assets, XElement.Load(table))
        let file = scene.Text("file")
        let drawings = scene.Descendants("thing").Select(thing => ScenePainter.Drawing(assets, thing)).Distinct()
        let names = scene.Elements("name").ToList()
        select new Job(file, [table, .. drawings, .. names.Count > 0 ? SceneSigns.FontFiles(assets) : []], output =>
        {
            using var picture = new ScenePainter(assets, scene).Paint();
            output.Write(
                file,
                Path.GetExtension(file) switch
                {
                    ".ico" => IconFile.Encode(picture),
                    ".jpg" => Encode(picture, SKEncodedImageFormat.Jpeg),
                    _ => Encode(picture, SKEncodedImageFormat.Png),
                }
            );
            if (scene.Attribute("plain") is { } plain)
                output.Write(plain.Value, PlainBitmap.Write(picture));
        })
        { Megabytes = 250, Settings = string.Join('\n', names.Select(name => $"{name} {SceneSigns.Style(name)}")) };

    private static byte[] Encode(SKBitmap picture, SKEncodedImageFormat format)
    {
        using var content = picture.Encode(format, Quality);
        return content.ToArray();
    }
}
