/*
 * Looks up a player by the game ID that was typed in, then offers to enter his pool. Search sends
 * the query and doesn't wait; the answer arrives as a tagQueryRoleEvent, from which
 * SetGameUserInfo fills the result panel. The panel's enter button then loads the pool by user ID,
 * a different number from the typed game ID, so m_LastHeadUserID carries it from the answer to the
 * click.
 */
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// Finds another player by ID, and leads to his pool. It stays open beside the current pool. Only a pool that was
/// entered from here may be fed.
/// </summary>
[Layout("TamselRes/Prefab/", "TamselSearch")]
public sealed class TamselSearch : BaseWnd
{
    [At("Center/InputPanel/GaemIDInput")] private readonly TextField m_GaemIDInput = null!;
    [At("Center/ShowGameIdPanel")] private readonly Node m_ShowGameIdPanel = null!;

    /// <summary>
    /// Written before the result panel is shown, and replaced by each further answer.
    /// </summary>
    private uint m_LastHeadUserID;

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.OnClick("Center/InputPanel/ConfirmBtn", Search);
        m_GaemIDInput.Submitted += _ => Search();
        m_ShowGameIdPanel.OnClick("EnterBtn", () =>
        {
            RoleTamsel.Instance.OnLoadTamsel(m_LastHeadUserID, EnterTamselType.Search);
            m_ShowGameIdPanel.Shown = false;
            m_GaemIDInput.Text = "";
        });
        Hear<tagQueryRoleEvent>(e => SetGameUserInfo(e.m_Role));
    }

    private void Search()
    {
        if (m_GaemIDInput.Text.Length == 0)
        {
            Tip("Tamsel_ShopTips5", 2);
            return;
        }
        // An input that yields 0 sends no query and leaves the panel as it is.
        var gameID = Utility.GetInputValue(m_GaemIDInput.Text);
        if (gameID != 0)
            PlayerRole.Instance.QueryManager.QueryUserByGameID(gameID);
    }

    private void SetGameUserInfo(QueryRole role)
    {
        m_LastHeadUserID = role.GetUserID();
        m_ShowGameIdPanel.Shown = true;
        m_ShowGameIdPanel.SetText("NickName", role.GetNickName());
        m_ShowGameIdPanel.SetText("ID", $"(ID:{role.GetGameID()})");
        Faces.Show(m_ShowGameIdPanel.At("HeadTexture").Need<Photo>(), role.GetFaceID(), role.GetUserID());
    }
}
