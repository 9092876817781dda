using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Draws reliefs without a graphics card, by the same rules as the game: far to near, without a depth buffer, and only
/// the outer side of the mesh. Slow, but good enough to check how a body bends.
/// </summary>
public sealed class Camera(int width, int height)
{
    // Distance between the camera and the creature, in lengths of the creature.
    private const float Distance = 4;

    private readonly Vector4[] m_Pixels = new Vector4[width * height];

    /// <summary>A corner of the mesh on the screen, or a point between three corners.</summary>
    /// <param name="Right">The direction in which the creature's picture continues to the right.</param>
    /// <param name="Up">The direction in which the picture continues upwards.</param>
    /// <param name="Out">The direction away from the creature's surface.</param>
    private readonly record struct SeenPoint(
        Vector2 Screen,
        Vector2 OfPicture,
        Vector3 Right,
        Vector3 Up,
        Vector3 Out
    );

    /// <param name="scale">Length of the creature in pixels.</param>
    /// <param name="yaw">Turns the head towards the viewer. In radians.</param>
    public void Draw(Relief relief, in ReliefPose pose, Vector2 centre, float scale, float yaw)
    {
        var world = pose.Stand * Matrix4x4.CreateRotationY(MathF.PI + yaw);
        var seen = new SeenPoint[relief.Fine.Corners.Length];
        for (var i = 0; i < seen.Length; i++)
            seen[i] = Project(relief.Fine.Corners[i], pose, world, centre, scale);

        var level = MipmapLevel(relief, scale);
        var colours = relief.Colours[level];
        var normals = relief.Normals[level];

        // The triangles in the order from far to near. M33 is positive if the flank at +z is the near one, and M13 if
        // the head is nearer than the tail.
        var start = relief.Fine.From(nearIsPlus: world.M33 > 0, nearIsHead: world.M13 > 0);
        var indices = relief.Fine.Indices.AsSpan(start, relief.Fine.Count);
        for (var i = 0; i < indices.Length; i += 3)
        {
            var a = seen[indices[i]];
            var b = seen[indices[i + 1]];
            var c = seen[indices[i + 2]];
            FillTriangle(colours, normals, a, b, c);
        }
    }

    /// <summary>Returns where a corner of the mesh appears, and how the surface is turned there.</summary>
    /// <param name="world">Turns the bent creature towards the camera, which looks along -z.</param>
    private static SeenPoint Project(
        in ReliefCorner corner,
        in ReliefPose pose,
        Matrix4x4 world,
        Vector2 centre,
        float scale
    )
    {
        // The slope is how much z grows along x and along y.
        var bent = pose.Bend(corner, out var slope);
        var position = Vector3.Transform(bent, world);

        // Nearer corners appear larger. On the screen, y points down.
        var perspective = scale * Distance / (Distance - position.Z);
        var screen = centre + new Vector2(position.X, -position.Y) * perspective;

        // The head is on the left of the picture, and at +x of the model.
        var right = new Vector3(-1, 0, -slope.X);
        var up = new Vector3(0, 1, slope.Y);
        var outwards = corner.Side * new Vector3(-slope.X, -slope.Y, 1);
        return new SeenPoint(screen, corner.OfPicture, Turn(right), Turn(up), Turn(outwards));

        Vector3 Turn(Vector3 direction) => Vector3.Normalize(Vector3.TransformNormal(direction, world));
    }

    /// <summary>Returns the drawn picture, reduced by a whole number.</summary>
    public unsafe SKBitmap Develop(int divisor)
    {
        using var raw = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new Span<uint>((void*)raw.GetPixels(), m_Pixels.Length);
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = Light.Pack(m_Pixels[i]);
        return raw.Resize(
            new SKSizeI(width / divisor, height / divisor),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
    }

    /// <summary>Returns the mipmap level in which one texture pixel covers about one screen pixel.</summary>
    /// <param name="screenLength">Length of the creature on the screen, in pixels.</param>
    private static int MipmapLevel(Relief relief, float screenLength)
    {
        // The distance between two neighbouring corners, as a fraction of the texture's width and of the creature's
        // length. The head is on the left of the texture, but at +x of the model, so x grows in opposite directions.
        var left = relief.Fine.Corners[0];
        var right = relief.Fine.Corners[1];
        var partOfTexture = right.OfPicture.X - left.OfPicture.X;
        var partOfCreature = left.Place.X - right.Place.X;

        // Length of the creature in the largest texture, in pixels. Each further level halves it.
        var pixelsBetweenCorners = relief.Colours[0].Width * partOfTexture;
        var textureLength = pixelsBetweenCorners / partOfCreature;
        var reduction = textureLength / screenLength;
        var level = (int)MathF.Round(MathF.Log2(reduction));

        // There are fewer levels with normals than with colours.
        return Math.Clamp(level, 0, relief.Normals.Count - 1);
    }

    private void FillTriangle(
        ReliefPicture<byte> colours,
        ReliefPicture<Half> normals,
        in SeenPoint a,
        in SeenPoint b,
        in SeenPoint c
    )
    {
        // Skips triangles that are seen from inside. Those seen from outside run anticlockwise, and have a negative
        // area, since y points down on the screen.
        var area = Cross(b.Screen - a.Screen, c.Screen - a.Screen);
        if (area >= 0)
            return;

        var low = Vector2.Min(a.Screen, Vector2.Min(b.Screen, c.Screen));
        var high = Vector2.Max(a.Screen, Vector2.Max(b.Screen, c.Screen));
        var left = Math.Max(0, (int)low.X);
        var right = Math.Min(width, (int)high.X + 1);
        var top = Math.Max(0, (int)low.Y);
        var bottom = Math.Min(height, (int)high.Y + 1);
        for (var y = top; y < bottom; y++)
            for (var x = left; x < right; x++)
            {
                // How close the pixel's centre is to the corners b and c: 1 at the corner, 0 on the opposite side.
                var centre = new Vector2(x + 0.5f, y + 0.5f);
                var nearB = Cross(centre - a.Screen, c.Screen - a.Screen) / area;
                var nearC = Cross(b.Screen - a.Screen, centre - a.Screen) / area;
                var isInside = nearB >= 0 && nearC >= 0 && nearB + nearC < 1;
                if (!isInside)
                    continue;

                // The point of the triangle that is visible at the pixel. The nearer a corner is, the more it counts.
                var nearA = 1 - nearB - nearC;
                var point = new SeenPoint(
                    centre,
                    a.OfPicture * nearA + b.OfPicture * nearB + c.OfPicture * nearC,
                    a.Right * nearA + b.Right * nearB + c.Right * nearC,
                    a.Up * nearA + b.Up * nearB + c.Up * nearC,
                    a.Out * nearA + b.Out * nearB + c.Out * nearC
                );
                PaintPixel(ref m_Pixels[y * width + x], colours, normals, point);
            }
    }

    /// <summary>Lights a point of the creature, and paints it over what the pixel already shows.</summary>
    private static void PaintPixel(
        ref Vector4 pixel,
        ReliefPicture<byte> colours,
        ReliefPicture<Half> normals,
        in SeenPoint point
    )
    {
        var colour = Sample(colours, point.OfPicture, channels: 4) / 255;
        var alpha = colour.W;
        var isTransparent = alpha < 0.002f;
        if (isTransparent)
            return;

        // The texture contains x and y of the normal, relative to the surface. Its length is 1, which gives z.
        var flat = Sample(normals, point.OfPicture, channels: 2);
        var z = MathF.Sqrt(Math.Max(0, 1 - flat.X * flat.X - flat.Y * flat.Y));
        var normal = Vector3.Normalize(point.Right * flat.X + point.Up * flat.Y + point.Out * z);

        // The texture's colours are multiplied by the alpha, and so are the painted ones.
        var opaque = colour.AsVector3() / alpha;
        var lit = Light.Apply(opaque, normal);
        var painted = new Vector4(lit * alpha, alpha);
        pixel = painted + pixel * (1 - alpha);
    }

    private static Vector4 Sample<T>(ReliefPicture<T> picture, Vector2 ofPicture, int channels)
        where T : unmanaged, INumberBase<T>
    {
        var x = ofPicture.X * picture.Width - 0.5f;
        var y = ofPicture.Y * picture.Height - 0.5f;
        var left = (int)MathF.Floor(x);
        var top = (int)MathF.Floor(y);

        // Blends the four nearest pixels.
        var sum = Vector4.Zero;
        for (var i = 0; i < 4; i++)
        {
            var column = left + i % 2;
            var row = top + i / 2;
            var weight = (1 - Math.Abs(x - column)) * (1 - Math.Abs(y - row));
            column = Math.Clamp(column, 0, picture.Width - 1);
            row = Math.Clamp(row, 0, picture.Height - 1);
            var pixel = row * picture.Width + column;
            for (var channel = 0; channel < channels; channel++)
            {
                var value = picture.Values[pixel * channels + channel];
                sum[channel] += weight * float.CreateTruncating(value);
            }
        }
        return sum;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
