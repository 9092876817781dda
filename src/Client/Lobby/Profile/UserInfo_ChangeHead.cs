/*
 * Lets the player pick one of the built-in avatars or upload a picture, and marks the current
 * choice. The constructor binds the widgets and wires the upload button; RefreshHead then draws
 * the page from the player's role and has to run again to show a later change. Choose itself only
 * sends a request and leaves the marks as they are.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>Page on which the player chooses an avatar or uploads a picture of his own.</summary>
public sealed class UserInfo_ChangeHead
{
    private static readonly uint[] m_BuiltInFaces = [0, 1, 2, 3, 4, 5];

    [At("UpLoad/Texture")] private readonly Photo m_NowUpLoadHeader = null!;
    [At("UpLoad")] private readonly PushButton m_UpLoad = null!;
    [At("Hint")] private readonly Node m_Hint = null!;
    [At("Faces/Grid")] private readonly Grid m_ChangeHeadGrid = null!;

    public UserInfo_ChangeHead(Node page)
    {
        Lookup.Bind(this, page);
        m_UpLoad.Clicked += ChangeHeadUpload;
        // Set once when the page is built, whereas ChangeHeadUpload asks for the setting again at
        // each click.
        m_Hint.Shown = IsUploadOn;
    }

    private static bool IsUploadOn => ServerSetting.Instance.IsShowSystem(GameSystem.CustomHeader);

    public void RefreshHead()
    {
        var me = PlayerRole.Instance.RoleMe;
        // A face ID above Faces.LastBuiltIn belongs to an uploaded picture, so the preview stays
        // hidden for a player with a built-in face.
        m_NowUpLoadHeader.Node.Shown = me.GetFaceID() > Faces.LastBuiltIn;
        if (m_NowUpLoadHeader.Node.Shown)
            Faces.Show(m_NowUpLoadHeader, me.GetFaceID(), me.GetUserID());
        m_ChangeHeadGrid.Fill(m_BuiltInFaces, (row, face) =>
        {
            row.At("Icon").Need<Photo>().Picture = Faces.Of(face);
            row.At("Choose").Shown = face == me.GetFaceID();
            row.OnClick(() => Choose(row.Need<PushButton>(), face));
        });
    }

    private static void Choose(PushButton button, uint face)
    {
        var isSent = PlayerRole.Instance.RoleInfo.ChangeSystemFaceID(face);
        button.Await<LC_Cmd_ChangeRoleFaceID>(isSent, ButtonVerbs.Moment, Request.ShortPatience);
    }

    private static void ChangeHeadUpload()
    {
        if (IsUploadOn)
            NativeInterface.OpenPhoto();
        else
            GlobalHallUIMgr.Instance.Tip("NewAndCannotUsed", 1);
    }
}
