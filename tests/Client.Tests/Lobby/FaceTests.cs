/*
 * Follows an avatar from a picture file through the upload to the hall, and from a download server
 * back to another client. Pictures reach the caller through a callback, so the tests alternate
 * short real delays, in which the sockets can work, with small client steps, in which the result
 * is delivered. The upload tests also cover a hall that refuses, one that falls silent and a file
 * that cannot be read.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Client.Tests.Net;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Drawing;
using Dorvane.LocalHall.Downloads;
using SkiaSharp;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>Avatars that players upload.</summary>
public class FaceTests
{
    private static readonly string m_File = Path.Combine(
        TestClient.Artifacts, "baked", "ExtraRes", "UI", "Image", "HeadImage", "GlobalWind_Head_14.png"
    );

    [Fact]
    public async Task A_picture_file_becomes_the_players_face_and_others_see_it()
    {
        using var trip = new Journey();
        using var downloads = new DownloadServer(new NetHost(), "none");
        // The file is fetched inside Hall.Do and returned after that has been awaited, so the
        // server gets the finished result and not the initial null.
        downloads.Published = async path =>
        {
            byte[]? file = null;
            await trip.Hall.Do(() => file = trip.Hall.Publish(path));
            return file;
        };
        await trip.EnterAsGuest();
        var me = PlayerRole.Instance.RoleMe;
        HeaderManager.Instance.UploadHeader(m_File);
        // Built-in faces have numbers up to LastBuiltIn, so a higher one shows that the hall has
        // accepted the upload.
        await trip.Until(() => me.GetFaceID() > Faces.LastBuiltIn, "a new face");
        Assert.True(File.Exists(RuntimeInfo.Instance.GetLocalImagePath($"{me.GetUserID()}_{me.GetFaceID()}.jpg")));

        var id = me.GetUserID();
        var face = me.GetFaceID();
        using var other = new TestClient().ToLogOn();
        ServerSetting.Instance.SetRunFTP("ftp://127.0.0.1/fishpublish");
        FTPClient.Instance.RunFtpPort = downloads.Port;
        Picture? seen = null;
        var answers = 0;
        // Nobody has uploaded face + 1. A null answer counts 1 and a picture 100, so a total of 1
        // means exactly one callback, without a picture.
        HeaderManager.Instance.GetPlayerHeader(id, face + 1, picture => answers += picture is null ? 1 : 100);
        HeaderManager.Instance.GetPlayerHeader(id, face, picture => seen = picture);
        // Gives up after 20,000 rounds of at least a millisecond, so a lost download fails the
        // assertions below and doesn't hang the test.
        for (var i = 0; i < 20_000 && seen is null; i++)
        {
            await Task.Delay(1);
            other.Step(seconds: 0.001f);
        }
        Assert.Equal(1, answers);
        Assert.Equal($"{id}_{face}.jpg", seen?.Name);
    }

    /// <summary>
    /// A file of a few bytes could decode to a picture so large that it fills the memory of every client that shows it.
    /// </summary>
    [Theory, InlineData(256, true), InlineData(2000, false)]
    public async Task Only_a_face_is_taken_and_whatever_another_hall_has_is_shown_as_one(int pixels, bool isTaken)
    {
        using var bitmap = new SKBitmap(pixels, pixels);
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        var picture = encoded.ToArray();
        using (var hall = new TestHall())
        {
            var nemo = hall.LogOn();
            // Size and StartIndex are 16 bits wide, so the encoded picture has to stay below
            // 65,536 bytes. A blank bitmap compresses far enough even at 2000 pixels.
            nemo.Send(NetCmdType.CMD_UPLOADING_REQUEST, new NetCmdUploadImgRequest { Size = (ushort)picture.Length });
            // The last part may be shorter: 150 bytes would go out as 64, 64 and 22, starting at
            // 0, 64 and 128.
            for (var start = 0; start < picture.Length; start += 64)
            {
                var part = picture.Skip(start).Take(64).ToArray();
                nemo.Send(NetCmdType.CMD_UPLOADING_CHUNK, new NetCmdUploadImgChunk
                {
                    StartIndex = (ushort)start,
                    Size = (ushort)part.Length,
                    ImgData = part,
                });
            }
            Assert.Equal(isTaken, nemo.Hear<NetCmdUploadImgComplete>().Result == 1);
        }

        using var client = new TestClient().ToLogOn();
        using var downloads = new DownloadServer(new NetHost(), "none")
        {
            Published = _ => Task.FromResult<byte[]?>(picture),
        };
        // The server hands out the same picture for any path, so user 7 and face 900 are
        // arbitrary.
        ServerSetting.Instance.SetRunFTP("ftp://127.0.0.1/fishpublish");
        FTPClient.Instance.RunFtpPort = downloads.Port;
        Picture? seen = null;
        HeaderManager.Instance.GetPlayerHeader(7, 900, came => seen = came);
        for (var i = 0; i < 20_000 && seen is null; i++)
        {
            await Task.Delay(1);
            client.Step(seconds: 0.001f);
        }
        // Holds for both sizes: the client brings down the 2000 pixel picture itself, whatever the
        // hall let through.
        Assert.Equal(new(256, 256), seen?.Size);
    }

    [Fact]
    public async Task A_hall_that_falls_silent_ends_the_upload()
    {
        using var role = new TestRole();
        HeaderManager.Instance.UploadHeader(m_File);
        for (var i = 0; i < 200; i++)
        {
            await Task.Delay(1);
            role.Client.Step(seconds: 0.001f);
        }
        Assert.InRange(role.Sent<NetCmdUploadImgRequest>().Size, 100, 32_767);
        // Eleven frames of one second outlast the wait for the hall's reply.
        role.Client.Step(frames: 11, seconds: 1);
        Assert.Equal("Your picture could not be sent.", role.Tip);

        // The player has already been told that the upload failed, so a late reply shows nothing.
        var late = new NetCmdUploadImgResponse();
        late.SetCmdType(NetCmdType.CMD_UPLOADING_RESPONSE);
        // True means that the command counts as handled, although no upload is waiting for it.
        Assert.True(HeaderManager.Instance.Upload.HandleCmd(new() { cmd = late }));
        Assert.Null(role.Tip);
    }

    [Fact]
    public void A_picture_that_cannot_be_read_is_refused_aloud()
    {
        using var role = new TestRole();
        // A folder exists but can't be read as a picture file.
        HeaderManager.Instance.UploadHeader(Path.GetTempPath());
        role.Client.StepUntil(() => role.Client.Tip == "Your picture could not be sent.", "a word about it");
    }
}
