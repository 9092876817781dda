using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Dorvane.Bake.Look;

/// <summary>
/// A flat SVG drawing, split into layers. Each group directly below the root is a layer, which gets a body of its own
/// and covers the layers before it. Shapes between two groups form a layer together.
/// </summary>
public sealed class Drawing
{
    private static readonly XNamespace m_Svg = "http://www.w3.org/2000/svg";

    public required SKRect Box { get; init; }

    public required IReadOnlyList<Layer> Layers { get; init; }

    /// <summary>
    /// A layer of the drawing. Round and Inner override the values of the picture's <see cref="Finish"/> unless null.
    /// </summary>
    public sealed record Layer(string Name, float? Round, float? Inner, SKSvg Content);

    public static Drawing Load(string file)
    {
        var root = XDocument.Load(file).Root!;
        var viewBox = root.Attribute("viewBox") ?? throw new InvalidDataException("the drawing has no viewBox");
        var numbers = Numbers(viewBox.Value);
        var width = numbers[2];
        var height = numbers[3];
        var definitions = root.Elements(m_Svg + "defs").ToList();
        var layers = new List<Layer>();

        // Shapes since the last group, which don't belong to any.
        var loose = new List<XElement>();
        foreach (var element in root.Elements().Except(definitions))
            if (element.Name == m_Svg + "g")
            {
                AddLooseShapes();
                var name = element.Attribute("class")?.Value ?? "";
                AddLayer(name, settings: element, content: [element]);
            }
            else
                loose.Add(element);
        AddLooseShapes();

        return new() { Box = SKRect.Create(numbers[0], numbers[1], width, height), Layers = layers };

        void AddLooseShapes()
        {
            if (loose.Count > 0)
                AddLayer(name: "", settings: root, content: loose);
            loose.Clear();
        }

        // The attributes of "settings" override the picture's finish.
        void AddLayer(string name, XElement settings, IEnumerable<XElement> content)
        {
            var page = new XElement(m_Svg + "svg", root.Attributes(), definitions, content);
            page.SetAttributeValue("width", width);
            page.SetAttributeValue("height", height);
            var reader = new SKSvg();
            var picture = reader.FromSvg(page.ToString());
            if (picture is null)
                throw new InvalidDataException("the drawing cannot be read");

            var round = Number(settings, "data-round");
            var inner = Number(settings, "data-inner");
            layers.Add(new(name, round, inner, reader));
        }
    }

    /// <summary>Creates an empty bitmap for the whole drawing, with this many pixels along the longer side.</summary>
    public SKBitmap Sheet(int size)
    {
        var scale = size / Math.Max(Box.Width, Box.Height);
        var width = (int)MathF.Ceiling(Box.Width * scale);
        var height = (int)MathF.Ceiling(Box.Height * scale);
        var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        sheet.Erase(SKColors.Transparent);
        return sheet;
    }

    public void Paint(SKBitmap sheet, Layer layer)
    {
        using var canvas = new SKCanvas(sheet);
        var scale = Math.Max(sheet.Width, sheet.Height) / Math.Max(Box.Width, Box.Height);
        canvas.Scale(scale);
        canvas.DrawPicture(layer.Content.Picture);
    }

    private static float? Number(XElement element, string name) =>
        element.Attribute(name) is { } found ? float.Parse(found.Value, CultureInfo.InvariantCulture) : null;

    private static float[] Numbers(string text)
    {
        var words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        return [.. words.Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
    }
}
