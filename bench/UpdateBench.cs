using System.Diagnostics;
using Dorvane.Bake.Packs;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Net.Download;

namespace Dorvane.Bench;

/// <summary>
/// Measures a transfer of 64 MB over a connection of 25 MB a second, and compares it with the time that the connection
/// itself needs.
/// </summary>
public static class UpdateBench
{
    private const int Size = 64_000_000;

    public static string Download()
    {
        using var connection = new SlowConnection(Noise(Size));
        NetCmdMapping.GlobalInit();
        FTPClient.Instance.GlobalInit();
        var start = Stopwatch.GetTimestamp();
        var download = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE,
            [new() { IP = "127.0.0.1", Port = connection.Port }],
            [new() { ResUrl = "fishpublish/packs/0", ResSize = Size }]
        )!;
        while (!download.IsCompletion)
            connection.NextFrame();
        return download.IsOK
            ? $"{connection.TimesOfLine(start):0.00} x the connection's own time (at most 1.15)"
            : "it failed";
    }

    /// <summary>
    /// Measures the complete update, as players have it. The packs contain random bytes, which take the longest to
    /// unpack; pictures and sounds compress hardly better.
    /// </summary>
    public static string Save()
    {
        var packs = ParallelEnumerable.Repeat(Size / 4, 4).Select(static size => Publisher.Pack(Noise(size)));
        using var connection = new SlowConnection([.. packs]);
        ServerSetting.Instance.RunFtpPort = connection.Port;
        connection.Client.Stage.World.Add(new SceneMain());
        while (!connection.Host.Lines.Contains("runFtp:127.0.0.1"))
            connection.NextFrame();

        var start = Stopwatch.GetTimestamp();
        var longest = 0.0;
        while (LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_UPDATE)
            longest = Math.Max(longest, connection.NextFrame());
        return $"{connection.TimesOfLine(start):0.00} x the connection's own time until all is saved; the longest frame {longest:0.0} ms (at most 20)";
    }

    private static byte[] Noise(int size)
    {
        var noise = new byte[size];
        new Random(1).NextBytes(noise);
        return noise;
    }
}
