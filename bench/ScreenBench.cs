/*
 * Brings a headless client to the logon, seats the player at the card table by a command, and then
 * steps and draws it frame by frame. Each frame's time is split at canvas.Flush: stepping and
 * recording the picture before it, sending the draw calls in it. Commands go straight to the
 * player's message handler, since no server takes part.
 */
using System.Diagnostics;
using Dorvane.Client.App;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Desktop;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Bench;

/// <summary>
/// Measures the card table in the middle of a game: about 300 widgets and hundreds of chips, with new chips flying in
/// all the time.
/// </summary>
public static class ScreenBench
{
    private const int Frames = 240;
    /// <summary>
    /// Ten seconds at 60 frames a second, in which ten of the bets arrive before anything is
    /// recorded.
    /// </summary>
    private const int WarmUp = 600;
    private const float Frame = 1 / 60f;

    public static string Table()
    {
        if (Offscreen.Missing is { } missing)
            return missing;
        var own = new List<double>();
        var sent = new List<double>();
        var allocated = 0L;
        Offscreen.Run(gl =>
        {
            var host = new HeadlessHost { Assets = new FolderAssets(AssetFolder.Find()) };
            using var client = new RunningClient(host);
            ResManager.Instance.DisableUpdate = true;
            client.Stage.World.Add(new SceneMain());
            while (LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON)
                Step(host, client);
            PlayerRole.Instance.RoleMe.SetRoleInfo(new() { dwUserID = 1, dwGlobeNum = 1_000_000_000 });
            Tell(CMD_LC_RoleJoinTable, new LC_Cmd_RoleJoinTable
            {
                Result = true,
                TableStates = 1,
                TableStatesUpdateSec = 200,
            });

            using var canvas = new GlCanvas(gl);
            ulong bets = 0;
            for (var frame = -WarmUp; frame < Frames; frame++)
            {
                // New bets arrive only once a second, before the measured part of the frame.
                if (frame % 60 == 0)
                    Tell(
                        CMD_LC_TableUpdate,
                        new LC_Cmd_TableUpdate { TableBetAreaGlobel = [++bets, bets, bets, bets] }
                    );
                // Read after the command is handled, so only what the step and the drawing
                // allocate is counted. The lists below grow outside this span.
                var memory = GC.GetAllocatedBytesForCurrentThread();
                var start = Stopwatch.GetTimestamp();
                Step(host, client);
                canvas.Begin(1280, 720);
                client.Stage.Draw(canvas);
                var drawn = Stopwatch.GetTimestamp();
                canvas.Flush();
                var end = Stopwatch.GetTimestamp();
                memory = GC.GetAllocatedBytesForCurrentThread() - memory;
                // Waits until GL has drawn the frame: otherwise the next frame's calls would wait for it, and be
                // measured as slower.
                gl.Finish();
                if (frame < 0)
                    continue;
                own.Add(Stopwatch.GetElapsedTime(start, drawn).TotalMilliseconds);
                sent.Add(Stopwatch.GetElapsedTime(drawn, end).TotalMilliseconds);
                allocated += memory;
            }
            ((HeadlessDevice)host.Device).Dispose();
        });
        // The lists are sorted separately, so the two medians may come from different frames. The
        // memory is an average over all 240 frames.
        own.Sort();
        sent.Sort();
        return $"{own[Frames / 2]:0.00} ms of our own a frame, {sent[Frames / 2]:0.00} ms for its draw calls (together at most 1), {allocated / Frames} bytes allocated a frame";
    }

    private static void Step(HeadlessHost host, RunningClient client)
    {
        // The host's clock and the stage must advance by the same amount, or whatever reads the
        // clock would drift from what the stage moves.
        host.Time.Step(TimeSpan.FromSeconds(Frame));
        client.Stage.Step(Frame);
    }

    private static void Tell<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        // The type has to be set before the command is handed over, as the handler gets nothing
        // else that carries the id.
        cmd.SetCmdType(id);
        PlayerRole.Instance.m_NetMsgHandle.Handle(new() { cmd = cmd });
    }
}
