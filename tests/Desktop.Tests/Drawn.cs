/*
 * Lets drawing tests put content on a stage with a few lines of code. Show hangs a Drawn on a new
 * node, whose Draw hands the canvas to the test's delegate, while Picture and Plain make images
 * for it to use.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Desktop.Tests;

/// <summary>Draws with a test's own code, in the coordinates of its node.</summary>
internal sealed class Drawn(Action<ICanvas> draw) : Visual
{
    public static Picture Picture(string name, int width, int height, Action<SKCanvas> paint) =>
        new(name, new(width, height), scale =>
        {
            // The bitmap grows with the scale while paint keeps to unscaled units: a width of 8 at
            // scale 2 gives 16 pixels.
            var bitmap = new SKBitmap(
                new SKImageInfo((int)(width * scale), (int)(height * scale), SKColorType.Rgba8888, SKAlphaType.Premul)
            );
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear();
            canvas.Scale(scale);
            paint(canvas);
            return bitmap;
        });

    public static Picture Plain(SKColor colour, int size = 8) =>
        Picture(colour.ToString(), size, size, canvas => canvas.Clear(colour));

    public static Box Square(float size) => Box.Around(default, new(size), new(0.5f));

    public static Node Show(Node parent, Vector2 at, Action<ICanvas> draw)
    {
        var node = new Node("", parent) { Place = new(at, 0) };
        node.Add(new Drawn(draw));
        return node;
    }

    protected override void Draw(ICanvas canvas) => draw(canvas);
}
