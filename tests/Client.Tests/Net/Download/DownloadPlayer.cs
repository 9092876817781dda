/*
 * Runs a client for download tests: the constructor prepares commands and FTPClient, and Wait
 * polls until a download ends.
 */
using System.Diagnostics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Tests.Net.Download;

/// <summary>A client that only runs its downloads.</summary>
internal sealed class DownloadPlayer : IDisposable
{
    private readonly RunningClient m_Client;

    public DownloadPlayer()
    {
        // Host already exists here, as property initializers run before the constructor's body.
        m_Client = new(Host);
        NetCmdMapping.GlobalInit();
        FTPClient.Instance.GlobalInit();
    }

    public NetHost Host { get; } = new();

    /// <summary>
    /// Failed downloads end the wait too, so callers check the outcome. After 20 seconds the last
    /// log lines explain the failure.
    /// </summary>
    public async Task<DownloadData> Wait(DownloadData? download, TimeSpan skipped = default)
    {
        Assert.NotNull(download);
        for (var since = Stopwatch.StartNew(); !download.IsCompletion; await Task.Delay(1))
        {
            Assert.True(since.ElapsedMilliseconds < 20_000, string.Join('\n', Host.Lines.TakeLast(5)));
            Host.Running.Skip(skipped);
        }
        return download;
    }

    public void Dispose() => m_Client.Dispose();
}
