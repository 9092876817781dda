/*
 * Ties the title line of a panel to the player's titles. The popup's grid is filled by
 * UpdateUserTitle, which runs when the Open button toggles the popup and at each
 * tagTitleChangeEvent. A click on a row closes the popup and passes that title's ID to the
 * TitleManager. The label is filled separately, by ShowUserCurTitle.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>Shows the player's current title, and a list of all his titles to choose from.</summary>
public sealed class UserTitle
{
    [At("Current")] private readonly Label m_UserCurTitle = null!;
    [At("Open")] private readonly PushButton m_Open = null!;
    [At("Popup")] private readonly Node m_PopupList = null!;
    [At("Popup/List/Grid")] private readonly Grid m_UIGrid = null!;
    [At("Popup/None")] private readonly Node m_UITitleTips = null!;

    public UserTitle(Node line)
    {
        Lookup.Bind(this, line);
        m_Open.Clicked += OnPopupListWnd;
        m_PopupList.Shown = false;
        m_PopupList.OnClick(() => m_PopupList.Shown = false);
        News.Instance.Hear<tagTitleChangeEvent>(line, _ => UpdateUserTitle());
    }

    private static OrderedDictionary<byte, tagTitleConfig> Titles => FishConfig.Instance.m_TitleInfo.m_TileMap;

    public void ShowUserCurTitle()
    {
        // If the configuration has no entry for the ID, the label keeps its previous text.
        if (Titles.TryGetValue(PlayerRole.Instance.RoleMe.GetTitleID(), out var title))
            m_UserCurTitle.Text = title.TitleName;
    }

    private void OnPopupListWnd()
    {
        m_PopupList.Shown = !m_PopupList.Shown;
        // Must follow the toggle: UpdateUserTitle returns at once while the popup is hidden, so
        // only opening fills the grid.
        UpdateUserTitle();
    }

    private void UpdateUserTitle()
    {
        if (!m_PopupList.Shown)
            return;
        if (PlayerRole.Instance.TitleManager.GetAllTitle() is not { } owned)
            return;
        var titles = new List<tagTitleConfig>();
        // IDs without a configuration entry are skipped, so a player who owns only such titles
        // sees the tips node too.
        foreach (var id in owned)
            if (Titles.TryGetValue(id, out var title))
                titles.Add(title);
        m_UITitleTips.Shown = titles.Count == 0;
        m_UIGrid.Fill(titles, (row, title) =>
        {
            row.SetText("Label", title.TitleName);
            row.OnClick(() =>
            {
                m_PopupList.Shown = false;
                PlayerRole.Instance.TitleManager.ChangeCurreyTitle(title.TitleID);
            });
        });
    }
}
