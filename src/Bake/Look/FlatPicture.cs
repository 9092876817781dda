using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>A drawing and how it is shown in windows.</summary>
/// <param name="Name">As windows name it.</param>
/// <param name="Units">Its longer side in windows; 0: as drawn.</param>
/// <param name="Also">More names that the client asks for it by, as paths from the top of the assets.</param>
/// <param name="Turns">How far it has turned, upright; 1 is once around.</param>
/// <param name="Act">Its gesture, see <see cref="Acting"/>; empty for one that stays as it is.</param>
public sealed record FlatPicture(string Name, string File, Finish Finish, float Units, bool IsShaded, IReadOnlyList<string> Also, float Turns, string Act)
{
    // Windows may be drawn at twice their size.
    private const int PixelsPerUnit = 2;

    public SKBitmap Paint()
    {
        var drawing = Drawing.Load(File);
        var size = (int)(PixelsPerUnit * (Units > 0 ? Units : Math.Max(drawing.Box.Width, drawing.Box.Height)));
        if (IsShaded)
        {
            var painting = Painting.Of(drawing, Finish, size * 2);
            return Turns == 0 ? painting.Show(size) : Turning.Show(painting, Turns, size);
        }

        var picture = drawing.Sheet(size);
        foreach (var layer in drawing.Layers)
            drawing.Paint(picture, layer);
        return picture;
    }
}
