using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Skin;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Takes the pictures that players upload of themselves, and publishes them for all others.</summary>
internal sealed class HeadPictures : Feature
{
    private const int MostBytes = 32_767, MostPixels = 256;
    private const byte Taken = 1, All = 0x81;

    /// <summary>Numbers up to here may be built-in faces.</summary>
    private const uint LastBuiltIn = 100;

    private readonly Dictionary<uint, MemoryStream> m_Coming = [];

    public HeadPictures(Hall hall) : base(hall)
    {
        OnPlayer<NetCmdUploadImgRequest>(CMD_UPLOADING_REQUEST, (player, cmd) =>
        {
            var isAllowed = cmd.Size is > 0 and <= MostBytes;
            if (isAllowed)
                m_Coming[player.ID] = new(new byte[cmd.Size]);
            player.Send(CMD_UPLOADING_RESPONSE, new NetCmdUploadImgResponse { AllowUpload = isAllowed ? (byte)1 : (byte)0 });
        });
        OnPlayer<NetCmdUploadImgChunk>(CMD_UPLOADING_CHUNK, TakePiece);
        OnFile("images/", Find);
    }

    private void TakePiece(Player player, NetCmdUploadImgChunk cmd)
    {
        var piece = cmd.ImgData ?? [];
        if (!m_Coming.TryGetValue(player.ID, out var picture) || piece.Length == 0 || cmd.StartIndex != picture.Position || piece.Length > picture.Length - picture.Position)
        {
            player.Send(CMD_UPLOADING_CHUNK_RESPONSE, new NetCmdUploadImgChunkResponse());
            return;
        }
        picture.Write(piece);
        var isWhole = picture.Position == picture.Length;
        player.Send(CMD_UPLOADING_CHUNK_RESPONSE, new NetCmdUploadImgChunkResponse { UploadResult = isWhole ? All : Taken });
        if (!isWhole)
            return;
        m_Coming.Remove(player.ID);
        Keep(player, picture.ToArray());
    }

    /// <summary>Others will have to open it: what is no picture is nobody's face.</summary>
    private static void Keep(Player player, byte[] picture)
    {
        var (crc, size) = (Crc.Crc32(picture), FilePicture.SizeOf(picture));
        if (crc <= LastBuiltIn || Math.Max(size.X, size.Y) > MostPixels || FilePicture.From("", picture, default) is null)
        {
            player.Send(CMD_UPLOADING_COMPLETE, new NetCmdUploadImgComplete());
            return;
        }
        (player.State<OwnPicture>().Crc, player.State<OwnPicture>().File, player.Role.dwFaceID) = (crc, picture, crc);
        player.Send(CMD_UPLOADING_COMPLETE, new NetCmdUploadImgComplete { Result = 1, ImgCrc = crc });
        player.Send(CMD_LC_ChangeRoleFaceID, new LC_Cmd_ChangeRoleFaceID { dwFaceID = crc });
    }

    /// <summary>images/{player}_{crc}.jpg</summary>
    private byte[]? Find(string path) =>
        path["images/".Length..].Split('_', '.') is [var id, var crc, "jpg"] && uint.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var user)
            && Hall.Accounts.Find(user)?.State<OwnPicture>() is { } own && crc == own.Crc.ToString(CultureInfo.InvariantCulture)
            ? own.File
            : null;

    private sealed class OwnPicture
    {
        public uint Crc { get; set; }

        public byte[] File { get; set; } = [];
    }
}
