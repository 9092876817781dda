/*
 * Compares download requests and answers byte by byte, with the test acting as the server on a
 * local port. A test adds a download to FTPClient, accepts the link, reads the request if it
 * matters and writes an answer. The answers are words of four bytes, low byte first, whose highest
 * bits tell their kind; file data follows the size. DownloadPlayer keeps the client running and
 * waits for the result. The last tests cover how a cancelled or failed download lets the next one
 * start.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Tests.Net.Download;

/// <summary>The exact bytes of download requests and replies. The test writes those of the server by hand.</summary>
public sealed class DownloadWireTests : IDisposable
{
    private readonly DownloadPlayer m_Player = new();
    private readonly TcpListener m_Server = new(IPAddress.Loopback, 0);

    public DownloadWireTests() => m_Server.Start();

    /// <summary>
    /// Valid only after Start, because the system chooses the port then.
    /// </summary>
    private ushort Port => (ushort)((IPEndPoint)m_Server.LocalEndpoint).Port;

    public void Dispose()
    {
        m_Server.Dispose();
        m_Player.Dispose();
    }

    [Fact]
    public async Task A_file_is_asked_for_by_its_lower_case_place_and_read_through_all_words()
    {
        // The link goes to the address given separately. From the ftp address only the part from
        // FishPublish on is sent, in lower case.
        var download = FTPClient.Instance.AddDownload(
            DownloadType.DOWNLOAD_DEFAULT,
            "ftp://far.away/Root/FishPublish/A.xml",
            "ticket",
            "127.0.0.1",
            Port
        );
        using var link = await m_Server.AcceptTcpClientAsync();
        // 16 bytes, the 17 letters of the path and a zero make the 34 that the first two bytes
        // announce.
        Assert.Equal(
            [34, 0, 3, 36, 26, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, .. "fishpublish/a.xml"u8, 0],
            await Read(link, 34)
        );

        // A heartbeat, then position 5 in the queue.
        await link.GetStream().WriteAsync(new byte[] { 0xFF, 0xFF, 0xFF, 0xEF, 5, 0, 0, 0x80 });
        // The place in the queue has to be seen before the file is sent, since the finished
        // download no longer counts as queued.
        while (download!.Queue != 5)
            await Task.Delay(1);

        // The number of files (1), the size of the file (3) and its first two bytes arrive together.
        await link.GetStream().WriteAsync(new byte[] { 1, 0, 0, 0xC0, 3, 0, 0, 0xF0, 7, 8 });
        // The last byte is written on its own, so the client has to put the file together from
        // more than one piece.
        await link.GetStream().WriteAsync(new byte[] { 9 });
        await m_Player.Wait(download);
        Assert.Equal([7, 8, 9], download.Bytes);
        // The object given as "ticket" comes back unchanged with the result.
        Assert.Equal((false, "ticket", 3u), (download.IsQueue, download.Data, download.DownloadBytes));
    }

    [Fact]
    public async Task The_version_request_tells_who_asks_and_the_answer_names_the_network()
    {
        var download = FTPClient.Instance.AddDownload(
            DownloadType.DOWNLOAD_CHECK_VER, "fishpublish/v.xml", null, "127.0.0.1", Port
        );
        using var link = await m_Server.AcceptTcpClientAsync();
        // 111 bytes stand before the path, which has 17; the sum of 128 is also the first byte of
        // the request.
        var request = await Read(link, 111 + 17);
        Assert.Equal([128, 0, 1, 36, 0, 0, 0, 0, 1], request[..9]);
        // The device name fills 48 bytes and is padded with zeros.
        Assert.Equal("test-device", Encoding.ASCII.GetString(request[13..61]).TrimEnd('\0'));
        // Here the path has its length before it and no zero behind it, unlike in the plain file
        // request.
        Assert.Equal([17, 0, .. "fishpublish/v.xml"u8], request[109..]);

        // The first word, marked 0xD, sets ISP_TYPE to 1. The second announces a file of size 0,
        // so the download completes without data.
        await link.GetStream().WriteAsync(new byte[] { 1, 0, 0, 0xD0, 0, 0, 0, 0xF0 });
        await m_Player.Wait(download);
        Assert.Empty(download!.Bytes!);
        Assert.Equal(1, FTPClient.Instance.ISP_TYPE);
    }

    /// <summary>
    /// The server names two files where one was asked for, sends a word with no known mark, or
    /// gives a size of 4 where the list says 5. Each needs its own message in the log.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 2, 0, 0, 0xC0 }, "File Count Error,ServerCount:2, LocalCount:1")]
    [InlineData(new byte[] { 9, 0, 0, 0 }, "未知的RecvSize数据:9")]
    [InlineData(new byte[] { 4, 0, 0, 0xF0 }, "Recv FileSize Error:ServerSize:4, LocalSize:5")]
    public async Task An_answer_without_sense_ends_the_download_and_is_reported(byte[] answer, string fault)
    {
        var download = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE,
            [new() { IP = "127.0.0.1", Port = Port }],
            [new() { ResUrl = "fishpublish/p", ResSize = 5 }]
        );
        using var link = await m_Server.AcceptTcpClientAsync();
        await link.GetStream().WriteAsync(answer);
        await m_Player.Wait(download);
        Assert.True(download!.HasError);
        Assert.Contains(m_Player.Host.Lines, line => line.Contains(fault));
    }

    [Fact]
    public async Task A_download_that_nobody_wants_any_more_makes_room_for_the_next()
    {
        var dead = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE,
            [new() { IP = "127.0.0.1", Port = Port }],
            [new() { ResUrl = "fishpublish/p", ResSize = 5 }]
        );
        // This link stays open without an answer, so the first download cannot end by itself.
        using var silent = await m_Server.AcceptTcpClientAsync();
        var next = FTPClient.Instance.AddDownload(
            DownloadType.DOWNLOAD_DEFAULT, "fishpublish/a", null, "127.0.0.1", Port
        );
        // Only this frees the place; the second link accepted below belongs to the next download.
        dead!.Cancel();

        using var link = await m_Server.AcceptTcpClientAsync();
        // A size of 0 is a complete answer, so the next download ends well and empty.
        await link.GetStream().WriteAsync(new byte[] { 0, 0, 0, 0xF0 });
        Assert.True((await m_Player.Wait(next)).IsOK);
        Assert.True(dead.HasError);
    }

    [Fact]
    public async Task A_missing_file_holds_nobody_up()
    {
        var missing = FTPClient.Instance.AddDownload(
            DownloadType.DOWNLOAD_DEFAULT, "fishpublish/missing", null, "127.0.0.1", Port
        );
        var next = FTPClient.Instance.AddDownload(
            DownloadType.DOWNLOAD_DEFAULT, "fishpublish/a", null, "127.0.0.1", Port
        );
        (await m_Server.AcceptTcpClientAsync()).Dispose();
        // The first link has just been closed without an answer. The client has two seconds from
        // here to give up that file and ask for the next.
        var since = Stopwatch.StartNew();
        using var link = await m_Server.AcceptTcpClientAsync();
        Assert.InRange(since.ElapsedMilliseconds, 0, 2000);
        Assert.True(missing!.HasError);
    }

    /// <summary>
    /// Refused are another scheme than ftp, an address without a path and a path outside
    /// fishpublish. The result null comes at once, without any link.
    /// </summary>
    [Theory, InlineData("http://host/fishpublish/a"), InlineData("ftp://host"), InlineData("ftp://host/elsewhere/a")]
    public void What_no_server_could_find_is_not_asked_for(string address) =>
        Assert.Null(FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_DEFAULT, address));

    /// <summary>
    /// Waits for exactly this many bytes, however they are split on the way, and throws if the link
    /// closes earlier.
    /// </summary>
    private static async Task<byte[]> Read(TcpClient link, int size)
    {
        var bytes = new byte[size];
        await link.GetStream().ReadExactlyAsync(bytes);
        return bytes;
    }
}
