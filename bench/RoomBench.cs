/*
 * Draws a FullTable through GL, either filled with fish and bullets or while the player is still
 * entering the room. Both measurements draw with the same helper and call gl.Finish, so the time
 * includes the work that GL still had queued. The figures are gathered in variables outside the
 * Offscreen.Run callback and turned into text after it. Without an offscreen GL, the reason is
 * returned in place of figures.
 */
using System.Diagnostics;
using Dorvane.Desktop.Drawing;
using Silk.NET.OpenGL;

namespace Dorvane.Bench;

/// <summary>Measures the fish room as players see it, drawn in 1280 x 720.</summary>
public static class RoomBench
{
    private const int Fish = 60;
    private const int BulletsOfEach = 25;
    private const int Frames = 240;

    /// <summary>Measures whole frames of the room: 60 creatures, 100 bullets, four cannons and all windows.</summary>
    public static string Frame() =>
        Offscreen.Missing ?? $"light: {Run(isRich: false)} (at least 60 on software GL); rich: {Run(isRich: true)}";

    /// <summary>
    /// Measures the time from a click on a room's button until the player can shoot, at 60 frames a second.
    /// </summary>
    public static string Open()
    {
        if (Offscreen.Missing is { } missing)
            return missing;
        var frames = 0;
        var seconds = 0.0;
        var longest = 0.0;
        Offscreen.Run(gl =>
        {
            using var canvas = new GlCanvas(gl, TimeProvider.System);
            using var never = new ManualResetEventSlim();
            var last = Stopwatch.GetTimestamp();
            // The constructor itself runs the opening and calls this back after each step, so the
            // room is already open when it returns.
            using var table = new FullTable(stage =>
            {
                Draw(gl, canvas, stage);
                gl.Finish();
                var took = Stopwatch.GetElapsedTime(last).TotalMilliseconds;
                // The first span also holds the start of the client up to the logon, because the
                // clock started before the constructor. It is left out.
                if (frames++ > 0)
                    longest = Math.Max(longest, took);
                // The event is never set, so this only sleeps for the rest of the frame: 6.2 ms of
                // work leave 10 ms, and 20 ms leave 0.
                never.Wait((int)Math.Max(0, 1000 / 60.0 - took));
                last = Stopwatch.GetTimestamp();
            });
            Draw(gl, canvas, table.Stage);
            gl.Finish();
            seconds = table.OpeningSeconds;
        });
        return $"{seconds:0.00} s until the player can shoot (at most 2), the longest frame {longest:0} ms";
    }

    private static string Run(bool isRich)
    {
        var milliseconds = new double[Frames];
        var seconds = 0.0;
        var allocated = 0L;
        Offscreen.Run(gl =>
        {
            using var table = new FullTable();
            using var canvas = new GlCanvas(gl) { IsRich = isRich };
            table.Fill(Fish, BulletsOfEach);
            // The 60 frames below zero warm up and are not recorded; a negative index would also
            // throw.
            for (var frame = -60; frame < Frames; frame++)
            {
                if (frame == 0)
                    allocated = GC.GetAllocatedBytesForCurrentThread();
                var start = Stopwatch.GetTimestamp();
                table.Step();
                Draw(gl, canvas, table.Stage);
                // Taken before gl.Finish, so the median covers our own work and the handing over,
                // while the frame rate below includes the drawing too.
                var sent = Stopwatch.GetElapsedTime(start);
                gl.Finish();
                if (frame < 0)
                    continue;
                milliseconds[frame] = sent.TotalMilliseconds;
                seconds += Stopwatch.GetElapsedTime(start).TotalSeconds;
            }
            allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / Frames;
        });
        Array.Sort(milliseconds);
        return $"{Frames / seconds:0} frames/s, {milliseconds[Frames / 2]:0.0} ms until GL has it all, {allocated} bytes allocated a frame";
    }

    private static void Draw(GL gl, GlCanvas canvas, Engine.Scene.Stage stage)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        canvas.Begin(1280, 720);
        stage.Draw(canvas);
        canvas.Flush();
    }
}
