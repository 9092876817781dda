using System.Xml.Linq;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Paints one scene from back to front. Lengths are in window units, and colours are listed from top to bottom. These
/// elements can be used:
/// water: colours; hills: y, high, colours, blur; layer: haze (fraction of the water's colour), blur, shadow, and the
/// things in it;
/// thing: of (a drawing), at (the middle of its foot), high, turn, flip, hue, gold; sand: y, colours, ripples (their
/// strength);
/// shafts: from, light, colours; glow: at, size, colours; bubbles: count; dust: count, colours; shade: colours (of the
/// corners). <see cref="SceneSigns"/> describes name and bar. Attributes of the scene itself: file; size; pixels (for
/// each unit); round (the radius of its corners); plain (a second file, which is shown before the client can decode
/// pictures).
/// </summary>
public sealed class ScenePainter(string assets, XElement scene)
{
    // Drawings are painted this much larger than their own size, once for each scene and colouring, and then scaled for
    // each thing that shows them.
    private const float PaintedLarger = 1.25f;

    private readonly SKPoint m_Size = scene.Attribute("size") is null ? new(1280, 720) : scene.Point("size");
    private readonly float m_PixelsPerUnit = scene.F32("pixels", 1.5f);
    private readonly Dictionary<string, SKImage> m_Painted = [];
    private SKShader? m_Water;

    public static string DrawingFile(string assets, XElement thing) =>
        Path.Combine(assets, "Look", thing.Text("of") + ".svg");

    public SKBitmap Paint()
    {
        var width = (int)(m_Size.X * m_PixelsPerUnit);
        var height = (int)(m_Size.Y * m_PixelsPerUnit);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        picture.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(m_PixelsPerUnit);
        using var frame = new SKRoundRect(SKRect.Create(m_Size.X, m_Size.Y), scene.F32("round", 0));
        canvas.ClipRoundRect(frame, antialias: true);

        var nature = new SceneNature(canvas, m_Size);
        var signs = new SceneSigns(canvas, assets);
        foreach (var part in scene.Elements())
            switch (part.Name.LocalName)
            {
                case "water":
                    m_Water = nature.PaintWater(part);
                    break;
                case "layer":
                    PaintLayer(canvas, part);
                    break;
                case "name":
                    signs.PaintName(part);
                    break;
                case "bar":
                    signs.PaintBar(part);
                    break;
                default:
                    nature.Paint(part);
                    break;
            }
        foreach (var painted in m_Painted.Values)
            painted.Dispose();
        m_Water?.Dispose();
        return picture;
    }

    /// <summary>Paints the things of a layer. Distant layers take on the water's colour and are blurred.</summary>
    private void PaintLayer(SKCanvas canvas, XElement layer)
    {
        var blur = layer.F32("blur", 0);
        using var soft = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
        using var whole = new SKPaint { ImageFilter = soft };
        canvas.SaveLayer(whole);
        var shadow = layer.F32("shadow", 0);
        foreach (var thing in layer.Elements("thing"))
            PaintThing(canvas, thing, shadow);
        if (m_Water is not null)
        {
            using var haze = new SKPaint
            {
                Shader = m_Water,
                BlendMode = SKBlendMode.SrcATop,
                ColorF = new(1, 1, 1, layer.F32("haze", 0)),
            };
            canvas.DrawPaint(haze);
        }
        canvas.Restore();
    }

    private void PaintThing(SKCanvas canvas, XElement thing, float shadow)
    {
        var picture = PictureOf(thing);
        var foot = thing.Point("at");
        var height = thing.F32("high", 0);
        var width = height * picture.Width / picture.Height;
        if (shadow > 0)
            PaintShadow(canvas, foot, width, height, shadow);

        canvas.Save();
        canvas.Translate(foot);
        canvas.RotateDegrees(thing.F32("turn", 0));
        if (thing.Attribute("flip") is not null)
            canvas.Scale(-1, 1);
        canvas.DrawImage(
            picture,
            SKRect.Create(-width / 2, -height, width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        canvas.Restore();
    }

    /// <summary>Paints a flat oval on the ground, a little to the right of a thing's foot.</summary>
    private static void PaintShadow(SKCanvas canvas, SKPoint foot, float width, float height, float strength)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * 0.05f);
        using var dark = new SKPaint { Color = new(0, 20, 50, (byte)(255 * strength)), MaskFilter = soft };
        var x = foot.X + width * 0.05f;
        var y = foot.Y - height * 0.01f;
        canvas.DrawOval(x, y, width * 0.5f, width * 0.07f, dark);
    }

    /// <summary>Returns the picture of a thing, and paints it if no other thing has needed it yet.</summary>
    private SKImage PictureOf(XElement thing)
    {
        var finish = new Finish(Hue: thing.F32("hue", 0), Gold: thing.F32("gold", 0));
        var key = $"{thing.Text("of")} {finish}";
        if (m_Painted.TryGetValue(key, out var known))
            return known;

        var drawing = Look.Drawing.Load(DrawingFile(assets, thing));
        var units = Math.Max(drawing.Box.Width, drawing.Box.Height);
        var size = (int)(units * m_PixelsPerUnit * PaintedLarger);
        using var picture = Painting.Of(drawing, finish, size).Show(size);
        var image = SKImage.FromBitmap(picture);
        m_Painted.Add(key, image);
        return image;
    }
}
