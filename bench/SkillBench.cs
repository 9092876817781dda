/*
 * Gives each skill a fresh table, switches on both cannon modes for all seats, and strikes twice,
 * with 150 frames after each strike. The step is timed alone, while the frame rate and the memory
 * cover the step, the drawing and gl.Finish. The second strike overwrites the arrays of the first,
 * and the summed time leaves the first out, so all figures describe the same run.
 */
using System.Diagnostics;
using Dorvane.Client.Net.Commands;
using Dorvane.Desktop.Drawing;
using Silk.NET.OpenGL;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Bench;

/// <summary>
/// Measures the fish room at its busiest: each skill among 100 fish, while all four cannons track fish and use rapid
/// fire.
/// </summary>
public static class SkillBench
{
    private const int Fish = 100;
    private const int Caught = 30;
    private const int BulletsOfEach = 25;
    private const int Frames = 150;

    /// <summary>
    /// The command type and the factory must match, because Tell stamps the id on whatever command
    /// the factory makes.
    /// </summary>
    private static readonly (string Name, NetCmdType ID, Func<NetFishDeadTime[], NetCmdBase> Make)[] m_Skills =
    [
        ("lightning", CMD_SKILL_LIGHTING_RESPONSE, static fish => new NetCmdSkillLighting { FishID = fish }),
        ("freeze", CMD_SKILL_FREEZE_RESPONSE, static fish => new NetCmdSkillFreeze { FishID = fish }),
        ("tornado", CMD_SKILL_TORNADO_RESPONSE, static fish => new NetCmdSkillTornado { fishID = fish }),
        ("disaster", CMD_SKILL_DISASTER_RESPONSE, static fish => new NetCmdSkillDisaster { FishID = fish }),
    ];

    public static string Strike()
    {
        if (Offscreen.Missing is { } missing)
            return missing;
        // Select is lazy: the skills run one after another while Join asks for their texts.
        var results = m_Skills.Select(static skill => $"{skill.Name} {Run(skill.ID, skill.Make)}");
        return string.Join("; ", results) + " (at least 60 on software GL, a step at most 1 ms)";
    }

    private static string Run(NetCmdType id, Func<NetFishDeadTime[], NetCmdBase> make)
    {
        var steps = new double[Frames];
        var allocated = new long[Frames];
        var whole = 0.0;
        Offscreen.Run(gl =>
        {
            using var table = new FullTable();
            using var canvas = new GlCanvas(gl) { IsRich = false };
            for (byte seat = 0; seat < 4; seat++)
            {
                table.Tell(CMD_SKILL_CRAZY_RESPONSE, new NetCmdSkillCreazy { Seat = seat, byMultiple = 5 });
                table.Tell(CMD_SKILL_LOCK_RESPONSE, new NetCmdSkillLock { Seat = seat });
            }

            // Only the second run counts. It reuses the objects that the first one has created.
            for (var run = 0; run < 2; run++)
            {
                // Tops the table up to at least 100 fish again, since the first strike may have
                // removed some, and fires another 100 bullets.
                table.Fill(Fish, BulletsOfEach);
                var caught = table.Scene.FishMgr.FishList.Take(Caught);
                var dead = caught.Select(static (fish, i) => new NetFishDeadTime
                {
                    FishID = fish.FishID,
                    DeadTime = (byte)(1 + i * 8),
                });
                // The spread builds the whole array before Tell is called, so the fish list is no
                // longer being enumerated when the skill changes it.
                table.Tell(id, make([.. dead]));
                for (var frame = 0; frame < Frames; frame++)
                {
                    var memory = GC.GetAllocatedBytesForCurrentThread();
                    var start = Stopwatch.GetTimestamp();
                    table.Step();
                    steps[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                    gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
                    canvas.Begin(1280, 720);
                    table.Stage.Draw(canvas);
                    canvas.Flush();
                    gl.Finish();
                    // Two seconds in total for the 150 counted frames would be reported as 75
                    // frames/s.
                    if (run > 0)
                        whole += Stopwatch.GetElapsedTime(start).TotalSeconds;
                    allocated[frame] = GC.GetAllocatedBytesForCurrentThread() - memory;
                }
            }
        });
        Array.Sort(steps);
        // A catch changes the players' gold, and each new number is a new text. So some frames allocate memory, and the
        // median is reported.
        Array.Sort(allocated);
        return $"{Frames / whole:0} frames/s, a step {steps[Frames / 2]:0.00} ms, {allocated[Frames / 2]} bytes allocated in most frames";
    }
}
