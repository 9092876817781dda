/*
 * Opens a window with a prize's item and count and a card about the player, and shares a picture
 * of it. ShowExchage opens the window and fills in the prize, while InitAndBindEvent fills the
 * card and binds the buttons. Both share buttons start the same coroutine, which captures the
 * background's area, saves it as a JPEG and passes its path to the platform. The role is marked as
 * having shared only once that call reports a start.
 */
using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Shares;

/// <summary>
/// Asks the player to share a picture of the game, which he must do once before he can buy certain prizes.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "game_share")]
public sealed class GameShare : BaseWnd
{
    private const int MostBytes = 1_048_576;

    [At("0")] private readonly Widget m_TexturBg = null!;
    [At("1")] private readonly PushButton m_Close = null!;
    [At("2")] private readonly PushButton m_Friend = null!;
    [At("3")] private readonly PushButton m_Friends = null!;
    [At("4")] private readonly Node m_Exchage = null!;
    [At("6")] private readonly Node m_Card = null!;

    protected override bool IsPopUp => true;

    public void ShowExchage(uint itemID, uint count)
    {
        // The fields marked At start as null, so the window has to be opened before the prize is
        // written to them.
        OpenUI(OpenUIStyle.None);
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(itemID);
        // An item that isn't in the table gets its ID as the sprite's name, such as "7" for item
        // 7.
        m_Exchage.SetSprite("Item", item?.ItemIcon ?? $"{itemID}");
        m_Exchage.SetText("Count/0", count + StringTable.Instance.GetString("Times"));
    }

    protected override void InitAndBindEvent()
    {
        var me = PlayerRole.Instance.RoleMe;
        m_Close.Clicked += ShutDown;
        m_Friend.Clicked += Share;
        m_Friends.Clicked += Share;
        Faces.Show(m_Card.At("Head").Need<Photo>(), me.GetFaceID(), me.GetUserID());
        m_Card.SetText("Name", me.GetNickName());
        var today = SystemTime.Instance.GetSystemDateTime;
        m_Card.SetText("Date", today.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture));
        m_Card.SetText("Level/0", $"{me.GetLevel()}");
        m_Card.At("Vip").Shown = me.GetVipLevel() > 0;
        if (me.GetVipLevel() > 0)
            m_Card.SetSprite("Vip", $"Vip_Icon_{me.GetVipLevel()}");
    }

    private void Share() => m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, CaptureAndShare());

    private IEnumerable<Wait> CaptureAndShare()
    {
        var middle = new Vector2(0.5f);
        // The stage's origin is in its middle, so a background of 1920 by 1080 gives a box from
        // -960 to 960 across and from -540 to 540 upwards.
        var background = Box.Around(Vector2.Zero, m_TexturBg.Size, pivot: middle);
        var capture = RunningClient.Current.Host.Device.Capture(background);
        yield return Wait.For(capture);
        var path = RuntimeInfo.Instance.GetLocalPath("cutimage.jpg");
        var picture = capture.GetAwaiter().GetResult();
        if (!TrySave(picture, path))
        {
            Tip("Copy_Failed", 3);
            yield break;
        }
        var hasBegun = NativeInterface.BeginShare(path);
        // Leaves the window open and the share state unchanged, so the player can press a button
        // again.
        if (!hasBegun)
            yield break;
        PlayerRole.Instance.RoleInfo.ChangeRoleShareSatate(true);
        ShutDown();
    }

    private static bool TrySave(byte[]? picture, string path)
    {
        if (picture is null)
            return false;
        var jpeg = FilePicture.ToJpeg(picture, new Vector2(1920, 1080), MostBytes);
        return LocalFile.TryWrite(path, jpeg);
    }
}
