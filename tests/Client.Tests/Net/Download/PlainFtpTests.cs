/*
 * Runs a tiny FTP server on the loopback address and lets the real FTPClient download from it. The
 * constructor starts a loop that accepts a connection and hands it to Serve, which answers
 * commands until the client hangs up. A test sets m_Missing to make the next transfers one byte
 * short, adds a download, waits for it through m_Player, and then compares the result and the file
 * names that Serve noted in m_Asked.
 */
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Tests.Net.Download;

/// <summary>Downloads from an ordinary FTP server, which the version file can request.</summary>
public sealed class PlainFtpTests : IDisposable
{
    /// <summary>
    /// Created before the constructor body runs, so the player exists by the time
    /// FTPClient.Instance is first used there.
    /// </summary>
    private readonly DownloadPlayer m_Player = new();
    private readonly TcpListener m_Door = new(IPAddress.Loopback, 0);
    private readonly List<string> m_Asked = [];
    /// <summary>
    /// How many of the coming transfers lack their first byte. Serve counts it down with each RETR,
    /// also below zero, where files go out whole.
    /// </summary>
    private int m_Missing;

    public PlainFtpTests()
    {
        FTPClient.Instance.USE_NEW_FTP = 0;
        m_Door.Start();
        _ = Task.Run(async () =>
        {
            // Serves one connection at a time: the next is accepted when the client before it has
            // hung up. Disposing m_Door makes the pending accept throw, which ends the loop.
            while (true)
                await Serve(await m_Door.AcceptTcpClientAsync());
        });
    }

    private string Host => m_Door.LocalEndpoint.ToString()!;

    public void Dispose()
    {
        m_Door.Dispose();
        m_Player.Dispose();
    }

    [Fact]
    public async Task A_file_of_the_wrong_length_is_fetched_three_times_from_each_server()
    {
        // Three short transfers use up the tries on the first server entry. The fourth "a" comes
        // from the second entry and is whole, and so is "b": 5 + 5 = 10 bytes.
        m_Missing = 3;
        var twoFiles = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE,
            [new() { IP = Host }, new() { IP = Host }],
            [new() { ResUrl = "fishpublish/a", ResSize = 5 }, new() { ResUrl = "fishpublish/b", ResSize = 5 }]
        );
        var download = await m_Player.Wait(twoFiles);
        Assert.True(download.IsOK);
        Assert.Equal(10u, download.DownloadBytes);
        Assert.True(download.Files.TryTake(out var file));
        Assert.Equal("hello"u8, file.Data);

        // More short transfers than the client has tries: with a single server, "c" is asked for
        // three times and the download then fails.
        m_Missing = 100;
        var broken = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE, [new() { IP = Host }], [new() { ResUrl = "fishpublish/c", ResSize = 5 }]
        );
        Assert.True((await m_Player.Wait(broken)).HasError);
        Assert.Equal(["a", "a", "a", "a", "b", "c", "c", "c"], m_Asked);
    }

    [Fact]
    public async Task A_single_file_may_have_any_length() =>
        Assert.Equal(
            "hello",
            (
                await m_Player.Wait(
                    FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_DEFAULT, "fishpublish/a", null, Host, 1)
                )
            ).Text
        );

    private async Task Serve(TcpClient client)
    {
        using var link = client;
        using var lines = new StreamReader(link.GetStream());
        using var data = new TcpListener(IPAddress.Loopback, 0);
        data.Start();
        Task Say(string line) =>
            link.GetStream().WriteAsync(System.Text.Encoding.ASCII.GetBytes(line + "\r\n")).AsTask();
        await Say("220 Welcome");
        while (await lines.ReadLineAsync() is { } line)
        {
            switch (line.Split(' ')[0])
            {
                case "PASV":
                    // PASV gives the port as two decimal bytes, the high one first: 50000 becomes
                    // 195,80, as 195 * 256 + 80 = 50000.
                    var port = ((IPEndPoint)data.LocalEndpoint).Port;
                    await Say($"227 Entering passive mode (127,0,0,1,{port >> 8},{port & 255})");
                    break;
                case "RETR":
                    m_Asked.Add(line.Split('/')[^1]);
                    await Say("150 Here it comes");
                    // The end of the data connection marks the end of the file, so it is closed
                    // before the 226 reply. While m_Missing is above zero, "ello" is sent, 4 bytes
                    // instead of 5.
                    using (var road = await data.AcceptTcpClientAsync())
                        await road.GetStream().WriteAsync("hello"u8.ToArray().AsMemory(m_Missing-- > 0 ? 1 : 0));
                    await Say("226 Done");
                    break;
                case "PWD":
                    await Say("257 \"/\"");
                    break;
                case "PASS":
                    await Say("230 Come in");
                    break;
                case "USER":
                    await Say("331 Password");
                    break;
                default:
                    await Say("200 OK");
                    break;
            }
        }
    }
}
