using System.Diagnostics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources.Packs;
using Dorvane.Desktop;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Bench;

/// <summary>
/// A client without a window, and a download server that offers it packs over a connection of 25 MB a second.
/// </summary>
internal sealed class SlowConnection : IDisposable
{
    private const int Speed = 25_000_000;

    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("dorvane-bench-");
    private readonly ManualResetEventSlim m_Never = new();
    private readonly DownloadServer m_Server;
    private long m_Frame = Stopwatch.GetTimestamp();

    public SlowConnection(params byte[][] packs)
    {
        Host = new() { Assets = new FolderAssets(AssetFolder.Find()) };
        Client = new(Host);
        var folder = Directory.CreateDirectory(Path.Combine(m_Folder.FullName, "fishpublish", "packs")).FullName;
        Packs = new DownResData[packs.Length];
        for (var i = 0; i < packs.Length; i++)
        {
            File.WriteAllBytes(Path.Combine(folder, $"{i}"), packs[i]);
            Packs[i] = new()
            {
                ResType = ResType.LogonRes + i,
                ResUrl = $"{i}",
                ResSize = (uint)packs[i].Length,
                ResCrc = Crc.Crc32(packs[i]),
                ResUnzipSize = (uint)ResPackFile.SizeOf(packs[i]),
            };
        }
        using var build = new BinaryReader(Host.Assets.Open("InnerRes/Version.xml")!);
        var version = ServerVersionFile.Write(new(build.ReadBytes((int)build.BaseStream.Length)), uint.MaxValue, Packs);
        m_Server = new(Host, m_Folder.FullName) { UsualVersion = () => version, Faults = { Speed = Speed } };
    }

    public BenchHost Host { get; }

    public RunningClient Client { get; }

    public ushort Port => m_Server.Port;

    public DownResData[] Packs { get; }

    /// <summary>
    /// Returns the time since <paramref name="start"/> as a multiple of the time that the connection needs to transfer
    /// all packs.
    /// </summary>
    public double TimesOfLine(long start) =>
        Stopwatch.GetElapsedTime(start).TotalSeconds * Speed / Packs.Sum(pack => pack.ResSize);

    /// <summary>
    /// Waits for the next frame, at 60 frames a second, and runs it. Returns how many milliseconds the client took.
    /// </summary>
    public double NextFrame()
    {
        var wait = 1000 / 60.0 - Stopwatch.GetElapsedTime(m_Frame).TotalMilliseconds;
        if (wait > 0)
            m_Never.Wait((int)wait);
        m_Frame = Stopwatch.GetTimestamp();
        Client.Stage.Step(1 / 60f);
        return Stopwatch.GetElapsedTime(m_Frame).TotalMilliseconds;
    }

    public void Dispose()
    {
        Client.Dispose();
        m_Server.Dispose();
        ((HeadlessDevice)Host.Device).Dispose();
        m_Folder.Delete(recursive: true);
    }

    public sealed class BenchHost : HeadlessHost
    {
        public override TimeProvider Clock => TimeProvider.System;
    }
}
