using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Draws each animation of a creature as a row of eight frames: swimming, seen from the side and half turned, then
/// taunt, attack and death.
/// </summary>
public static class FilmStrip
{
    private const int Frames = 8;
    private const int CellWidth = 240;
    private const int CellHeight = 170;
    private const int Sharpness = 2;

    private static readonly (ReliefClip Clip, float Yaw)[] m_Rows =
    [
        (ReliefClip.Swim, 0),
        (ReliefClip.Swim, 0.9f),
        (ReliefClip.Taunt, 0),
        (ReliefClip.Attack, 0),
        (ReliefClip.Death, 0),
    ];

    public static SKBitmap Of(Relief relief)
    {
        // The creature fills 70% of a frame.
        var size = SizeOf(relief);
        var scale = Sharpness * 0.7f * Math.Min(CellWidth / size.X, CellHeight / size.Y);
        var frames = new SKBitmap[m_Rows.Length * Frames];
        Parallel.For(0, frames.Length, DrawFrame);

        var film = new SKBitmap(Frames * CellWidth, m_Rows.Length * CellHeight);
        using var canvas = new SKCanvas(film);
        canvas.Clear(new(0x1f, 0x86, 0xc4));
        for (var i = 0; i < frames.Length; i++)
        {
            using var frame = frames[i];
            var column = i % Frames;
            var row = i / Frames;
            canvas.DrawBitmap(frame, column * CellWidth, row * CellHeight, SKSamplingOptions.Default);
        }
        return film;

        void DrawFrame(int i)
        {
            var (clip, yaw) = m_Rows[i / Frames];
            frames[i] = Draw(relief, clip, i % Frames, scale, yaw);
        }
    }

    private static Vector3 SizeOf(Relief relief)
    {
        // How far the creature reaches from its centre, which is at 0.
        var reach = Vector3.Zero;
        foreach (var corner in relief.Fine.Corners)
            reach = Vector3.Max(reach, Vector3.Abs(corner.Place));
        return reach * 2;
    }

    private static SKBitmap Draw(Relief relief, ReliefClip clip, int frame, float scale, float yaw)
    {
        // The last frame shows the end of a gesture. Swimming is a loop: its end is its first frame again, so it isn't
        // shown.
        var endFrame = clip == ReliefClip.Swim ? Frames : Frames - 1;
        var time = relief.Motion.Seconds(clip) * frame / endFrame;
        var camera = new Camera(CellWidth * Sharpness, CellHeight * Sharpness);
        var centre = new Vector2(CellWidth, CellHeight) * Sharpness / 2;
        var pose = relief.Motion.At(swimming: time, clip, seconds: time);
        camera.Draw(relief, pose, centre, scale, yaw);
        return camera.Develop(Sharpness);
    }
}
