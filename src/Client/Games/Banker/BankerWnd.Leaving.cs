namespace Dorvane.Client.Games.Banker;

/// <summary>Leaving the table, and the queue of players who want to be the banker.</summary>
public abstract partial class BankerWnd
{
    /// <summary>What to do when the player has confirmed that he gives up his position in the queue.</summary>
    private Action? m_IfConfirmed;

    public void LeaveTable() => Table.OnLeaveTable();

    public bool LeaveBankerQueue()
    {
        if (!Table.IsInLine)
            return true;
        if (Table.HasPaidForPlace)
            return false;
        Table.OnRoleLeaveWriteBankerList();
        return true;
    }

    /// <summary>
    /// Lets the player go elsewhere. His bets are paid while he is away. The banker has to stay; a player in the queue
    /// is asked first, since he loses his position.
    /// </summary>
    public void CallAway(Action go)
    {
        if (Table.IsInLine)
            DoIfConfirmed(LeaveAndGo);
        else
            DoIfConfirmed(go);

        void LeaveAndGo()
        {
            LeaveAndClose();
            go();
        }
    }

    /// <summary>Takes the player out of the queue. If he has paid for his position, he is asked first.</summary>
    public void LeaveQueue()
    {
        if (Table.HasPaidForPlace)
            DoIfConfirmed(AskToLeave);
        else
            AskToLeave();

        void AskToLeave() => AskHall(Table.OnRoleLeaveWriteBankerList);
    }

    /// <summary>
    /// Leaves the table if the player may. In the queue he is asked first; if he has to stay, he is told why.
    /// </summary>
    protected override void OnClose()
    {
        var hasBets = OwnSum > 0;
        if (hasBets && KeepsBettors)
            ShowMessageBox("UOM_Brolla_LeaveRoom", Style.CanNotExit);
        else
            DoIfConfirmed(LeaveAndClose);
    }

    /// <summary>
    /// Runs an action that the banker may not take, and that costs a queued player his position: he is asked first.
    /// </summary>
    private void DoIfConfirmed(Action action)
    {
        m_IfConfirmed = action;
        if (Table.IsBanker)
            ShowMessageBox("UOM_Car_HostCantLeave", Style.CanNotExit);
        else if (Table.IsInLine)
            ShowMessageBox(Table.HasPaidForPlace ? "Banker_LeavePaid" : "UOM_Brolla_HostLeave", Style.Exit);
        else
            action();
    }

    /// <summary>
    /// Called when the player has confirmed that he gives up his position in the queue. Runs the action that he was
    /// asked about, such as leaving the table. If he has become the banker in the meantime, he can't leave any more and
    /// is told so.
    /// </summary>
    private void OnLeavingConfirmed()
    {
        if (Table.IsBanker)
            OnClose();
        else
            m_IfConfirmed?.Invoke();
    }

    /// <summary>
    /// Leaves the table. A player in the queue gives up his position, and what he may have paid for it.
    /// </summary>
    private void LeaveAndClose()
    {
        if (Table.IsInLine)
            Table.OnRoleLeaveWriteBankerList();
        Table.OnLeaveTable();
        ShutDown();
    }
}
