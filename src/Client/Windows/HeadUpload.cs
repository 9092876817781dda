using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Windows;

/// <summary>Takes the player's own picture to the hall in small pieces, each after the word that the one before has come.</summary>
public sealed class HeadUpload
{
    private const int MostBytes = 32_767, Piece = 64, MostPixels = 256, Quality = 75;
    private const byte Taken = 1, All = 0x80;

    /// <summary>Seconds without a word from the hall.</summary>
    private const float UPLOAD_TIMEOUT = 10;

    private readonly CmdTable m_Commands = new();
    private byte[]? m_Picture;
    private int m_Sent;
    private bool m_IsReading;
    private Routine? m_Limit;

    public HeadUpload()
    {
        m_Commands.On<NetCmdUploadImgResponse>(CMD_UPLOADING_RESPONSE, reply => GoOn(reply.AllowUpload != 0));
        m_Commands.On<NetCmdUploadImgChunkResponse>(CMD_UPLOADING_CHUNK_RESPONSE, reply =>
        {
            if ((reply.UploadResult & (Taken | All)) != (Taken | All))
                GoOn((reply.UploadResult & Taken) != 0);
        });
        m_Commands.On<NetCmdUploadImgComplete>(CMD_UPLOADING_COMPLETE, OnComplete);
    }

    /// <summary>Who the player is.</summary>
    public Func<uint> Owner { get; set; } = static () => 0;

    /// <summary>Looks at each command that the state had no use for.</summary>
    public bool HandleCmd(NetCmdPack pack) => m_Commands.Handle(pack);

    /// <summary>One at a time. Whatever size the picture has, it becomes that of a face.</summary>
    public void Begin(string path)
    {
        if (m_Picture is null && !m_IsReading)
            RunningClient.Current.StartInnerCoroutine(Read(path));
    }

    private IEnumerable<Wait> Read(string path)
    {
        m_IsReading = true;
        var reading = Task.Run(() => LocalFile.Read(path) is { } file ? FilePicture.ToJpeg(file, MostPixels, Quality) : null);
        yield return Wait.For(reading);
        m_IsReading = false;
        if (reading.IsCompletedSuccessfully && reading.GetAwaiter().GetResult() is { } picture)
        {
            Send(picture);
            yield break;
        }
        LogMgr.Log($"从本地加载图片失败. {reading.Exception?.InnerException?.Message}");
        GlobalHallUIMgr.Instance.Tip("uploadfailed", 2);
    }

    private void Send(byte[] picture)
    {
        if (picture.Length > MostBytes)
        {
            LogMgr.Log("图片大小超出限制.");
            GlobalHallUIMgr.Instance.Tip("Change_Header_Field", 3);
            return;
        }
        (m_Picture, m_Sent) = (picture, 0);
        NetServices.Instance.Send(CMD_UPLOADING_REQUEST, new NetCmdUploadImgRequest { Size = (ushort)picture.Length });
        Await();
    }

    private void GoOn(bool isTaken)
    {
        // The answer may come after the player has heard that it takes too long.
        if (m_Picture is not { } picture)
            return;
        if (!isTaken)
            End("uploadfailed");
        // After the last byte only the end can come.
        else if (m_Sent < picture.Length)
            SendPiece(picture);
    }

    private void SendPiece(byte[] picture)
    {
        var piece = picture[m_Sent..Math.Min(m_Sent + Piece, picture.Length)];
        NetServices.Instance.Send(CMD_UPLOADING_CHUNK, new NetCmdUploadImgChunk { StartIndex = (ushort)m_Sent, Size = (ushort)piece.Length, ImgData = piece });
        m_Sent += piece.Length;
        Await();
        // The picture from the chat app goes by itself.
        if (GlobalHallUIMgr.Instance.logonType != LogOn.LogonRequests.ByChatApp)
            GlobalHallUIMgr.Instance.Tip("uploading", 20, 100 * m_Sent / picture.Length);
    }

    private void OnComplete(NetCmdUploadImgComplete reply)
    {
        if (m_Picture is not { } picture)
            return;
        if (reply.Result == 1)
            LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalImagePath(HeaderManager.NameOf(Owner(), reply.ImgCrc)), picture);
        End(reply.Result == 1 ? "uploadok" : "uploadfailed");
    }

    private void Await()
    {
        m_Limit?.Stop();
        m_Limit = RunningClient.Current.Stage.Schedule.After(UPLOAD_TIMEOUT, RunningClient.Current.Stage.World, () => End("uploadfailed"));
    }

    private void End(string tip)
    {
        m_Limit?.Stop();
        m_Picture = null;
        GlobalHallUIMgr.Instance.Tip(tip, 2);
    }
}
