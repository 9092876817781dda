using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>A picture for windows, and the drawing that it is painted from.</summary>
/// <param name="Name">The name that windows use.</param>
/// <param name="Units">Length of its longer side in window units; 0 for the drawing's own size.</param>
/// <param name="Also">Further names by which the client asks for the picture, as paths from the root of the
/// assets.</param>
/// <param name="Turns">How far the picture has turned about its vertical axis; 1 is once around.</param>
/// <param name="Act">The gesture that it makes, see <see cref="Acting"/>; empty for a still picture.</param>
public sealed record FlatPicture(
    string Name,
    string File,
    Finish Finish,
    float Units,
    bool IsShaded,
    IReadOnlyList<string> Also,
    float Turns,
    string Act
)
{
    // Windows may be shown at twice their normal size.
    private const int PixelsPerUnit = 2;

    public SKBitmap Paint()
    {
        var drawing = Drawing.Load(File);
        var units = Units > 0 ? Units : Math.Max(drawing.Box.Width, drawing.Box.Height);
        var size = (int)(PixelsPerUnit * units);
        if (IsShaded)
        {
            // Painted larger and then scaled down, so that the edges are smooth.
            var painting = Painting.Of(drawing, Finish, size * 2);
            return Turns == 0 ? painting.Show(size) : Turning.Show(painting, Turns, size);
        }

        var picture = drawing.Sheet(size);
        foreach (var layer in drawing.Layers)
            drawing.Paint(picture, layer);
        return picture;
    }
}
