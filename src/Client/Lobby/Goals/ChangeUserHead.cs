/*
 * Fills a grid with one slot for the player's own picture and one for each built-in avatar, and
 * marks the slot in use. A click on a built-in avatar asks RoleInfo to change the face; the mark
 * moves only when ShowSlots runs again on news of a changed role or head icon.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>Lets the player choose an avatar. The first slot is for a picture of his own.</summary>
[Layout("HallRes/UI/", "InformationHead")]
public sealed class ChangeUserHead : BaseWnd
{
    private const float TipSeconds = 1;

    /// <summary>The avatar in each slot; null for the player's own picture.</summary>
    private static readonly uint?[] m_Slots = [null, 0, 1, 2, 3, 4];

    [At("Grid")] private readonly Grid m_Grid = null!;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        Follow<tagRoleChangeEvent>(ShowSlots);
        Hear<ChangeHeadIconEvent>(_ => ShowSlots());
    }

    private static void OpenPhoto()
    {
        // The server settings can switch custom pictures off. The slot stays clickable then, but a
        // click only brings up a short tip.
        if (ServerSetting.Instance.IsShowSystem(GameSystem.CustomHeader))
            NativeInterface.OpenPhoto();
        else
            Tip("NewAndCannotUsed", TipSeconds);
    }

    private void ShowSlots()
    {
        var ownFace = PlayerRole.Instance.RoleMe.GetFaceID();
        m_Grid.Fill(m_Slots, (slot, face) =>
        {
            slot.At("Photo").Shown = face is null;
            slot.At("Picture").Shown = face is not null;
            if (face is not { } builtIn)
            {
                // A face ID above the last built-in one means that the player uses his own
                // picture. With ID 2 this slot is unmarked and the fourth one, which holds 2, is
                // marked.
                slot.At("Chosen").Shown = ownFace > Faces.LastBuiltIn;
                slot.OnClick(OpenPhoto);
                return;
            }
            slot.At("Picture").Need<Photo>().Picture = Faces.Of(builtIn);
            slot.At("Chosen").Shown = builtIn == ownFace;
            slot.OnClick(() => Choose(builtIn));
        });
    }

    private static void Choose(uint face)
    {
        // A click on the avatar already in use sends nothing.
        if (face != PlayerRole.Instance.RoleMe.GetFaceID())
            PlayerRole.Instance.RoleInfo.ChangeSystemFaceID(face);
    }
}
