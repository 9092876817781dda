using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Windows;

/// <summary>
/// Uploads the player's own picture to the hall in small pieces. Each piece is sent after the hall has confirmed the
/// one before.
/// </summary>
public sealed class HeadUpload
{
    private const int MostBytes = 32_767;
    private const int PieceSize = 64;
    private const int MostPixels = 256;
    private const int Quality = 75;

    // Bits of the hall's reply to a piece: it has accepted the piece, and it has all pieces.
    private const byte Taken = 1;
    private const byte All = 0x80;

    /// <summary>
    /// Seconds that the hall has to reply to each message of the upload. After that, the upload fails.
    /// </summary>
    private const float UPLOAD_TIMEOUT = 10;

    private readonly CmdTable m_Commands = new();
    private byte[]? m_Picture;
    private int m_Sent;
    private bool m_IsReading;
    private Routine? m_Limit;

    public HeadUpload()
    {
        m_Commands.On<NetCmdUploadImgResponse>(CMD_UPLOADING_RESPONSE, reply =>
            SendNextOrFail(isAccepted: reply.AllowUpload != 0)
        );
        m_Commands.On<NetCmdUploadImgChunkResponse>(CMD_UPLOADING_CHUNK_RESPONSE, OnPieceReply);
        m_Commands.On<NetCmdUploadImgComplete>(CMD_UPLOADING_COMPLETE, OnComplete);
    }

    /// <summary>Returns the player's ID.</summary>
    public Func<uint> Owner { get; set; } = static () => 0;

    /// <summary>
    /// Handles the hall's replies to an upload. Called for each command that the active state doesn't handle.
    /// </summary>
    public bool HandleCmd(NetCmdPack pack) => m_Commands.Handle(pack);

    /// <summary>
    /// Scales the picture down to the size of a profile picture and uploads it. Ignored while another upload is
    /// running.
    /// </summary>
    public void Begin(string path)
    {
        if (m_Picture is null && !m_IsReading)
            RunningClient.Current.StartInnerCoroutine(Read(path));
    }

    private IEnumerable<Wait> Read(string path)
    {
        m_IsReading = true;
        var reading = Task.Run(() => ReadJpeg(path));
        yield return Wait.For(reading);
        m_IsReading = false;
        var picture = reading.IsCompletedSuccessfully ? reading.GetAwaiter().GetResult() : null;
        if (picture is not null)
        {
            Send(picture);
            yield break;
        }
        LogMgr.Log($"从本地加载图片失败. {reading.Exception?.InnerException?.Message}");
        GlobalHallUIMgr.Instance.Tip("uploadfailed", 2);
    }

    private static byte[]? ReadJpeg(string path)
    {
        var file = LocalFile.Read(path);
        return file is null ? null : FilePicture.ToJpeg(file, MostPixels, Quality);
    }

    private void Send(byte[] picture)
    {
        if (picture.Length > MostBytes)
        {
            LogMgr.Log("图片大小超出限制.");
            GlobalHallUIMgr.Instance.Tip("Change_Header_Field", 3);
            return;
        }
        m_Picture = picture;
        m_Sent = 0;
        NetServices.Instance.Send(CMD_UPLOADING_REQUEST, new NetCmdUploadImgRequest { Size = (ushort)picture.Length });
        Await();
    }

    private void OnPieceReply(NetCmdUploadImgChunkResponse reply)
    {
        var isAccepted = (reply.UploadResult & Taken) != 0;
        var hasAllPieces = (reply.UploadResult & All) != 0;
        // After the last piece, the hall also sends NetCmdUploadImgComplete, which ends the upload.
        if (isAccepted && hasAllPieces)
            return;
        SendNextOrFail(isAccepted);
    }

    /// <summary>Sends the next piece if the hall has accepted the last message. Otherwise, the upload fails.</summary>
    private void SendNextOrFail(bool isAccepted)
    {
        // The reply may arrive after the timeout has ended the upload.
        if (m_Picture is not { } picture)
            return;
        if (!isAccepted)
        {
            End("uploadfailed");
            return;
        }

        // Once all pieces are sent, only NetCmdUploadImgComplete is still to come.
        if (m_Sent < picture.Length)
            SendPiece(picture);
    }

    private void SendPiece(byte[] picture)
    {
        var end = Math.Min(m_Sent + PieceSize, picture.Length);
        var piece = picture[m_Sent..end];
        var chunk = new NetCmdUploadImgChunk
        {
            StartIndex = (ushort)m_Sent,
            Size = (ushort)piece.Length,
            ImgData = piece,
        };
        NetServices.Instance.Send(CMD_UPLOADING_CHUNK, chunk);
        m_Sent += piece.Length;
        Await();
        var percent = 100 * m_Sent / picture.Length;
        // After a log-on with the chat app, no progress is shown: the picture from there is uploaded automatically.
        if (GlobalHallUIMgr.Instance.logonType != LogOn.LogonRequests.ByChatApp)
            GlobalHallUIMgr.Instance.Tip("uploading", 20, percent);
    }

    private void OnComplete(NetCmdUploadImgComplete reply)
    {
        if (m_Picture is not { } picture)
            return;
        if (reply.Result != 1)
        {
            End("uploadfailed");
            return;
        }
        var name = HeaderManager.NameOf(Owner(), reply.ImgCrc);
        LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalImagePath(name), picture);
        End("uploadok");
    }

    private void Await()
    {
        m_Limit?.Stop();
        var stage = RunningClient.Current.Stage;
        m_Limit = stage.Schedule.After(UPLOAD_TIMEOUT, stage.World, () => End("uploadfailed"));
    }

    private void End(string tip)
    {
        m_Limit?.Stop();
        m_Picture = null;
        GlobalHallUIMgr.Instance.Tip(tip, 2);
    }
}
