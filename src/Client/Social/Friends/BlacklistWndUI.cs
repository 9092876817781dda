/*
 * Keeps the list of blocked players in step with the relation data. Each of the four blacklist
 * events rebuilds the whole list from that data, while a press on a row's button only sends a
 * request: the row goes when a later event brings a rebuild.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>Lists the players whom the player has blocked, each with a button that unblocks him.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget3")]
public sealed class BlacklistWndUI : BaseWnd
{
    [At("List/Grid")] private readonly Grid m_Gird = null!;
    [At("None")] private readonly Node m_None = null!;

    private static RoleRelation Relations => PlayerRole.Instance.RelationManager;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        Follow<tagBlackLoadEvent>(UpdateBlacklistDate);
        Hear<tagBlackChangeEvent>(_ => UpdateBlacklistDate());
        Hear<tagBlackAddEvent>(_ => UpdateBlacklistDate());
        Hear<tagBlackDelEvent>(_ =>
        {
            UpdateBlacklistDate();
            // Has to follow the refill: the rows below the removed one have moved up, so the next
            // press may be meant for another player.
            m_Gird.Node.Settle();
        });
    }

    private void UpdateBlacklistDate()
    {
        // A map that is null counts as empty, so m_None appears in both cases.
        RelationRole[] blocked = [.. Relations.GetBlackMap()?.Values ?? []];
        m_None.Shown = blocked.Length == 0;
        m_Gird.Fill(blocked, ShowRow);
    }

    private static void ShowRow(Node row, RelationRole person)
    {
        row.ShowPerson(person);
        var unblock = row.At("Action").Need<PushButton>();
        unblock.OnClick(() =>
        {
            var isSent = Relations.DelRelation(person.GetUserID());
            unblock.Await<LC_Cmd_DelUserRelation>(isSent);
        });
    }
}
