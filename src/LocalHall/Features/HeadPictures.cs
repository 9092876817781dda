using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Skin;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Receives the profile pictures that players upload, and serves them to all other players.</summary>
internal sealed class HeadPictures : Feature
{
    private const int MostBytes = 32_767;
    private const int MostPixels = 256;

    /// <summary>Replies to a piece of a picture: the client sends the next one, or has sent the last.</summary>
    private const byte PieceTaken = 1;
    private const byte AllTaken = 0x81;

    /// <summary>
    /// Face IDs up to this one are reserved for built-in faces. The ID of an uploaded picture is its checksum.
    /// </summary>
    private const uint LastBuiltIn = 100;

    /// <summary>By player ID: the pictures that are being uploaded.</summary>
    private readonly Dictionary<uint, MemoryStream> m_Coming = [];

    public HeadPictures(Hall hall)
        : base(hall)
    {
        OnPlayer<NetCmdUploadImgRequest>(CMD_UPLOADING_REQUEST, AllowUpload);
        OnPlayer<NetCmdUploadImgChunk>(CMD_UPLOADING_CHUNK, TakePiece);
        OnFile("images/", FindPicture);
    }

    private void AllowUpload(Player player, NetCmdUploadImgRequest cmd)
    {
        var isAllowed = cmd.Size is > 0 and <= MostBytes;
        if (isAllowed)
            m_Coming[player.ID] = new(new byte[cmd.Size]);
        player.Send(
            CMD_UPLOADING_RESPONSE,
            new NetCmdUploadImgResponse { AllowUpload = isAllowed ? (byte)1 : (byte)0 }
        );
    }

    private void TakePiece(Player player, NetCmdUploadImgChunk cmd)
    {
        var piece = cmd.ImgData ?? [];
        var picture = m_Coming.GetValueOrDefault(player.ID);
        if (picture is null || !IsNext(picture, cmd.StartIndex, piece))
        {
            player.Send(CMD_UPLOADING_CHUNK_RESPONSE, new NetCmdUploadImgChunkResponse());
            return;
        }
        picture.Write(piece);
        var isWhole = picture.Position == picture.Length;
        player.Send(
            CMD_UPLOADING_CHUNK_RESPONSE,
            new NetCmdUploadImgChunkResponse { UploadResult = isWhole ? AllTaken : PieceTaken }
        );
        if (!isWhole)
            return;
        m_Coming.Remove(player.ID);
        MakeFace(player, picture.ToArray());
    }

    private static bool IsNext(MemoryStream picture, long start, byte[] piece)
    {
        var missingBytes = picture.Length - picture.Position;
        var hasRightSize = piece.Length > 0 && piece.Length <= missingBytes;
        return start == picture.Position && hasRightSize;
    }

    /// <summary>
    /// Makes an uploaded picture the player's face. Rejects one that is too large or can't be decoded, since other
    /// clients will have to open it.
    /// </summary>
    private static void MakeFace(Player player, byte[] picture)
    {
        // The picture's checksum becomes the ID of the face, so it must not be the ID of a built-in one.
        var crc = Crc.Crc32(picture);
        var isReserved = crc <= LastBuiltIn;
        var size = FilePicture.SizeOf(picture);
        var isTooLarge = Math.Max(size.X, size.Y) > MostPixels;
        if (isReserved || isTooLarge || !CanDecode(picture))
        {
            player.Send(CMD_UPLOADING_COMPLETE, new NetCmdUploadImgComplete());
            return;
        }
        player.State<OwnPicture>().Crc = crc;
        player.State<OwnPicture>().File = picture;
        player.Role.dwFaceID = crc;
        player.Send(CMD_UPLOADING_COMPLETE, new NetCmdUploadImgComplete { Result = 1, ImgCrc = crc });
        player.Send(CMD_LC_ChangeRoleFaceID, new LC_Cmd_ChangeRoleFaceID { dwFaceID = crc });
    }

    private static bool CanDecode(byte[] picture) => FilePicture.From("", picture, default) is not null;

    /// <summary>
    /// Finds the picture for a path such as images/{player ID}_{checksum}.jpg; null if there is none.
    /// </summary>
    private byte[]? FindPicture(string path)
    {
        var name = path["images/".Length..];
        var parts = name.Split('_', '.');
        if (parts is not [var id, var crc, "jpg"])
            return null;
        if (!uint.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var userID))
            return null;
        if (Hall.Accounts.Find(userID) is not { } player)
            return null;

        var picture = player.State<OwnPicture>();
        return crc == picture.Crc.ToString(CultureInfo.InvariantCulture) ? picture.File : null;
    }

    private sealed class OwnPicture
    {
        public uint Crc { get; set; }

        public byte[] File { get; set; } = [];
    }
}
