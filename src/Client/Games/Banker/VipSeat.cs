/*
 * Shows one VIP seat and sends the player's requests to take or leave it. The guest is kept by the
 * table, not here: events lead to Show, which reads him again. A click on an empty seat calls
 * SitDown; a click on a guest's head only toggles a button, and that one calls TakeOrLeave. A new
 * guest appears when the hall's answer has reached the table, not at the click.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>One of the eight VIP seats. A player can also take it from another player with a lower VIP level.</summary>
public sealed class VipSeat : BankerPart
{
    private readonly byte m_SeatIndex;
    /// <summary>
    /// Begun in SitDown and ended by the next tagBankerVipSeatChange, whether the seat was granted
    /// or refused.
    /// </summary>
    private readonly Request m_Reply = new();
    [At("Sit")] private readonly PushButton m_Sit = null!;
    [At("Head")] private readonly PushButton m_Head = null!;
    [At("Head/Face")] private readonly Photo m_Face = null!;
    [At("Head/Vip")] private readonly Label m_Vip = null!;
    [At("Gold")] private readonly Label m_Gold = null!;
    [At("GetSeat")] private readonly PushButton m_GetSeat = null!;
    [At("GetSeat/Label")] private readonly Label m_GetSeatText = null!;

    public VipSeat(BankerWnd window, Node node, byte seat)
        : base(window, node)
    {
        m_SeatIndex = seat;
        m_Sit.Clicked += SitDown;
        m_Head.Clicked += ToggleButton;
        m_GetSeat.Clicked += TakeOrLeave;
        News.Instance.Hear<tagRoleChangeEvent>(node, _ => ShowOwnGold());
        News.Instance.Hear<tagRoleVipChangeEvent>(node, _ => ShowOwnGold());
        // The event doesn't name a seat, so this one redraws whichever seat has changed.
        Hear<tagBankerVipSeatChange>(_ =>
        {
            m_Reply.End();
            Show();
        });
        Hear<tagBankerVipGetGlobel>(e => ShowGold(e.VipSeat));
        Hear<tagBankerVipGlobelChange>(e => ShowGold(e.VipSeat));
    }

    /// <summary>ID of the player shown on the seat; 0 if it is empty.</summary>
    public uint User { get; private set; }

    /// <summary>
    /// Read again at each use, because the table replaces the record when the guest changes.
    /// </summary>
    private BankerRoleInfo Guest => Table.TableVipSeatInfo[m_SeatIndex];

    private bool IsMine => Guest.dwUserID != 0 && Guest.dwUserID == PlayerRole.Instance.RoleMe.GetUserID();

    public override void Show()
    {
        // Compared before User is overwritten. Afterwards the two IDs would be equal, and the
        // former guest's face would stay.
        var isNew = Guest.dwUserID != User;
        User = Guest.dwUserID;
        m_Sit.Node.Shown = User == 0;
        m_Head.Node.Shown = User != 0;
        m_Gold.Node.Shown = User != 0;
        // Hides the button that the player may have opened for the guest who was here before.
        if (isNew)
            m_GetSeat.Node.Shown = false;
        if (User == 0)
            return;
        if (isNew)
            Faces.Show(m_Face, Guest.dwFaceID, User);
        var level = BankerWnd.LevelOf(Guest);
        m_Vip.Text = level > 0 ? $"v{level}" : "";
        m_Gold.Text = Window.GoldToShow(Guest, Window.Style.Gold);
        m_Gold.Node.Shown = m_Gold.Text.Length > 0;
    }

    private void ToggleButton()
    {
        m_GetSeat.Node.Shown = !m_GetSeat.Node.Shown;
        m_GetSeatText.Text = StringTable.Instance.GetString(IsMine ? "LeaveSeat" : "GetSeat");
    }

    private void TakeOrLeave()
    {
        m_GetSeat.Node.Shown = false;
        if (IsMine)
            Table.OnRoleLeaveVipSeat();
        else
            SitDown();
    }

    /// <summary>
    /// SeatOf is negative for a player without a seat. That matches no m_SeatIndex, so nothing is
    /// redrawn.
    /// </summary>
    private void ShowOwnGold() => ShowGold(Table.SeatOf(PlayerRole.Instance.RoleMe.GetUserID()));

    private void ShowGold(int seat)
    {
        if (seat == m_SeatIndex)
            Show();
    }

    private void SitDown()
    {
        if (PlayerRole.Instance.RoleMe.GetVipLevel() == 0)
        {
            // A player with VIP level 0 sees this message in either case, but his request is still
            // sent if the style sets TellsOfVip.
            Window.ShowMessageBox("UOM_Brolla_JoinVip_Fail", MssageType.Brolla_UpHostFail_Tips);
            if (!Window.Style.TellsOfVip)
                return;
        }
        // If no request was sent, no reply would come to end the wait.
        if (!Table.OnRoleJoinVipSeat(m_SeatIndex))
            return;
        // The button is enabled again without a message if the hall doesn't answer.
        m_Reply.Begin(m_Sit.Node, static () => { });
        m_Sit.Await(m_Reply);
    }
}
