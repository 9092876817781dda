using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall.Downloads;

/// <summary>
/// Serves the files of one folder. Each connection requests one file; the server sends the queue position, if any, then
/// the size, then the bytes.
/// </summary>
public sealed class DownloadServer : IDisposable
{
    /// <summary>
    /// Words that the server sends. The lower bits of QueueWord hold the queue position, those of SizeWord the size.
    /// </summary>
    private const uint Heartbeat = 0xEFFFFFFF;
    private const uint QueueWord = 0x80000000;
    private const uint OneFile = 0xD0000001;
    private const uint SizeWord = 0xF0000000;

    /// <summary>Flag of a request: the client wants the file's bytes scrambled.</summary>
    private const ushort ScrambledFlag = 0x8000;

    /// <summary>Where the path begins in a request for the version file, and in one for any other file.</summary>
    private const int VersionPathOffset = 111;
    private const int FilePathOffset = 16;

    private const int PieceSize = 16 * 1024;

    private static readonly DownloadFaults m_NoFaults = new();
    private static readonly TimeSpan m_PlaceTime = TimeSpan.FromMilliseconds(100);

    /// <summary>
    /// How long a client may take to accept the next piece of a file before the server closes the connection.
    /// </summary>
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(30);

    private readonly ServerLog m_Log;
    private readonly FileTree m_Files;
    private readonly Pace m_Pace;
    private readonly ConnectionListener m_Door;

    /// <summary>Port 0 stands for any free one. Throws a SocketException if the port is taken.</summary>
    public DownloadServer(IHost host, string root, ushort port = 0)
    {
        m_Log = new(host);
        m_Files = new(root);
        m_Pace = new(host.Clock);
        m_Door = new(port, m_Log, Serve);
    }

    public ushort Port => m_Door.Port;

    /// <summary>
    /// Faults for tests. Of these, only <see cref="DownloadFaults.Speed"/> and <see cref="DownloadFaults.Queue"/>
    /// affect the version file.
    /// </summary>
    public DownloadFaults Faults { get; } = new();

    /// <summary>Creates the version file if the folder has none.</summary>
    public Func<byte[]>? UsualVersion { get; set; }

    /// <summary>
    /// Generates files that aren't in the folder. Gets the requested path without its first folder, and returns null if
    /// there is no such file.
    /// </summary>
    public Func<string, Task<byte[]?>>? Published { get; set; }

    public void Dispose() => m_Door.Dispose();

    /// <summary>
    /// Answers one request. It consists of its size, the command (at offset 2), flags (6), the first byte (8) and
    /// length (12) of the wanted part, and the path. A request for the version file has other fields before the path.
    /// </summary>
    private async Task Serve(NetworkStream client, CancellationTokenSource patience)
    {
        var closing = patience.Token;
        var request = await ReceiveRequest(client, closing).ConfigureAwait(false);
        if (request.Length < FilePathOffset)
            return;

        var command = (NetCmdType)BinaryPrimitives.ReadUInt16LittleEndian(request.AsSpan(2));
        var isVersion = command == NetCmdType.CMD_EXTRA_CHECK_VER;
        if (isVersion && request.Length < VersionPathOffset)
            return;

        patience.CancelAfter(m_Patience);
        var pathStart = isVersion ? VersionPathOffset : FilePathOffset;
        var path = Encoding.ASCII.GetString(request.AsSpan(pathStart)).TrimEnd('\0');
        using var file = await Open(path, isVersion).ConfigureAwait(false);
        if (file is null)
        {
            m_Log.Write("Nobody has published " + path);
            return;
        }

        // The version file is always sent whole, and never scrambled.
        var length = (int)file.Length;
        var isScrambled = false;
        var fileFaults = m_NoFaults;
        if (!isVersion)
        {
            file.Position = WantedStart(request);
            length = WantedLength(request, file);
            isScrambled = IsScrambledWanted(request);
            // The faults that a test has asked for.
            fileFaults = Faults;
        }

        var announcedLength = fileFaults.IsShort ? length - 1 : length;
        await AnnounceSize(client, announcedLength, patience).ConfigureAwait(false);
        await SendFile(client, file, length, isScrambled, fileFaults, patience).ConfigureAwait(false);
    }

    /// <summary>The position in the file of the first byte that the client wants.</summary>
    private static uint WantedStart(byte[] request) => BinaryPrimitives.ReadUInt32LittleEndian(request.AsSpan(8));

    /// <summary>How many bytes the client wants.</summary>
    private static int WantedLength(byte[] request, Stream file)
    {
        // 0 stands for the length of the whole file.
        var length = BinaryPrimitives.ReadInt32LittleEndian(request.AsSpan(12));
        return length != 0 ? length : (int)file.Length;
    }

    private static bool IsScrambledWanted(byte[] request)
    {
        var flags = BinaryPrimitives.ReadUInt16LittleEndian(request.AsSpan(6));
        return (flags & ScrambledFlag) != 0;
    }

    private static async Task<byte[]> ReceiveRequest(NetworkStream client, CancellationToken closing)
    {
        // The request begins with its size, which includes these two bytes.
        var start = await ReceiveBytes(client, 2, closing).ConfigureAwait(false);
        var size = BinaryPrimitives.ReadUInt16LittleEndian(start);
        var restSize = Math.Max(0, size - start.Length);
        var rest = await ReceiveBytes(client, restSize, closing).ConfigureAwait(false);
        return [.. start, .. rest];
    }

    private async Task<Stream?> Open(string path, bool isVersion)
    {
        if (m_Files.Find(path) is { } file)
            // FileShare.Delete: the file may be replaced or deleted while a client is still downloading it.
            return new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

        byte[]? bytes = null;
        if (isVersion)
        {
            bytes = UsualVersion?.Invoke();
        }
        else if (Published is not null)
        {
            var firstFolderEnd = path.IndexOf('/') + 1;
            bytes = await Published(path[firstFolderEnd..]).ConfigureAwait(false);
        }
        return bytes is null ? null : new MemoryStream(bytes);
    }

    private async Task AnnounceSize(NetworkStream client, int length, CancellationTokenSource patience)
    {
        var closing = patience.Token;
        // Simulates a queue if a test has asked for one. The version file has it, too.
        for (var ahead = Faults.Queue; ahead > 0; ahead--)
        {
            patience.CancelAfter(m_Patience);
            await SendWord(client, QueueWord | (uint)ahead, closing).ConfigureAwait(false);
            await Task.Delay(m_PlaceTime, closing).ConfigureAwait(false);
            await SendWord(client, Heartbeat, closing).ConfigureAwait(false);
        }
        await SendWord(client, OneFile, closing).ConfigureAwait(false);
        await SendWord(client, SizeWord | (uint)length, closing).ConfigureAwait(false);
    }

    private async Task SendFile(
        NetworkStream client,
        Stream file,
        int length,
        bool isScrambled,
        DownloadFaults fileFaults,
        CancellationTokenSource patience
    )
    {
        var closing = patience.Token;
        var piece = new byte[PieceSize];
        var sent = 0;
        while (sent < length)
        {
            // A simulated fault may end the transfer early: the server closes the connection, or falls silent.
            var endByFault = fileFaults.EndsAfter;
            if (sent >= endByFault)
            {
                if (fileFaults.StaysSilent)
                    await Task.Delay(Timeout.Infinite, closing).ConfigureAwait(false);
                return;
            }

            var end = Math.Min(length, endByFault);
            var size = Math.Min(end - sent, PieceSize);
            await file.ReadExactlyAsync(piece.AsMemory(0, size), closing).ConfigureAwait(false);
            var isLastPiece = file.Position == file.Length;
            if (isLastPiece && fileFaults.Spoils)
                piece[size - 1] ^= 1;
            if (isScrambled)
                foreach (ref var part in piece.AsSpan(0, size))
                    part ^= ServerAgreement.ScrambleByte;

            // The speed limit comes from the server's Faults, not from fileFaults: it also holds for the version file.
            var speed = Faults.Speed;
            await m_Pace.Wait(size, speed, closing).ConfigureAwait(false);
            await client.WriteAsync(piece.AsMemory(0, size), closing).ConfigureAwait(false);
            patience.CancelAfter(m_Patience);
            sent += size;
        }
    }

    private static Task SendWord(NetworkStream client, uint word, CancellationToken closing)
    {
        var bytes = new byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, word);
        return client.WriteAsync(bytes, closing).AsTask();
    }

    private static async Task<byte[]> ReceiveBytes(NetworkStream client, int size, CancellationToken closing)
    {
        var bytes = new byte[size];
        await client.ReadExactlyAsync(bytes, closing).ConfigureAwait(false);
        return bytes;
    }
}
