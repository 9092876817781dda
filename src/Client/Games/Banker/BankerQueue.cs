/*
 * Shows who is the banker, who is waiting and where the player stands, and turns button clicks
 * into requests to the hall or message boxes. Show rebuilds the changing content from Table, so it
 * can run at any time and as often as needed, and the event handlers pass on no data. The click
 * handlers don't touch the list or the buttons' visibility: these follow once Table has changed
 * and an event such as tagBankerListChange leads back to Show.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The queue of players who want to be the banker, with the buttons to join and leave it, and the conditions for being
/// the banker.
/// </summary>
public sealed class BankerQueue : BankerSheet
{
    [At("Banker")] private readonly Label m_Banker = null!;
    [At("Rounds")] private readonly Label m_Rounds = null!;
    [At("Place")] private readonly Label m_Place = null!;
    [At("Join")] private readonly PushButton m_Join = null!;
    [At("Leave")] private readonly PushButton m_Leave = null!;
    [At("Snatch")] private readonly PushButton m_Snatch = null!;
    [At("GiveUp")] private readonly PushButton m_GiveUp = null!;
    [At("List/Grid")] private readonly Grid m_List = null!;
    [At("Nobody")] private readonly Node m_Nobody = null!;
    [At("UpHostCondition")] private readonly Label m_UpHostCondition = null!;
    [At("DownHostCondition")] private readonly Label m_DownHostCondition = null!;

    public BankerQueue(BankerWnd window, Node node, PushButton opener)
        : base(window, node, opener)
    {
        // The buttons can be used here because the BankerPart constructor has already bound the
        // fields; their null initializers run before it and so can't undo the binding.
        m_Join.Clicked += AskToJoin;
        m_Leave.Clicked += Window.LeaveQueue;
        m_Snatch.Clicked += OfferFirstPlace;
        m_GiveUp.Clicked += () => Window.AskHall(Table.OnRoleCanelBanker);
        // The two conditions are written only here, from the configuration at construction; Show
        // doesn't renew them.
        var least = Window.Style.Limit.Write(Table.Config.JoinBankerGlobelSum);
        m_UpHostCondition.Text = StringTable.Instance.GetString("CarBeBackCondition", least);
        var mostRounds = Table.Config.BankerGameSum;
        m_DownHostCondition.Text = StringTable.Instance.GetString("CarOutBackCondition", mostRounds, least);
        Hear<tagBankerListChange>(_ => Show());
        Hear<tagBankerUserChange>(_ => Show());
        // Not updated at the end of a round: the players' new gold is known by then, but must stay hidden until the
        // result has been shown.
        Hear<tagBankerStatesChange>(_ =>
        {
            if (Table.TableStates == TableStates.Begin)
                Show();
        });
    }

    public override void Open()
    {
        // Filled before opening, so that the sheet doesn't appear with the content of an earlier
        // state.
        Show();
        base.Open();
    }

    public override void Show()
    {
        var banker = Table.IsSystemBanker
            ? StringTable.Instance.GetString("System_dealer")
            : Table.TableBankerUserInfo.NickName;
        m_Banker.Text = StringTable.Instance.GetString("CurrentBanker", banker);
        m_Rounds.Text = Table.IsSystemBanker ? "" : StringTable.Instance.GetString("CurrentBankNum", Table.GamesLeft);
        ShowOwnPlace();
        // The banker gets only GiveUp, a waiting player Leave and Snatch, and anybody else only
        // Join.
        m_Join.Node.Shown = !Table.IsBanker && !Table.IsInLine;
        m_Leave.Node.Shown = Table.IsInLine;
        m_Snatch.Node.Shown = Table.IsInLine;
        m_GiveUp.Node.Shown = Table.IsBanker;
        ShowList();
    }

    public override void DisableButtonsUntil(Request answer)
    {
        // Covers hidden buttons too: Show may run before the answer and swap the visible ones, and
        // a button that then appears must be waiting as well.
        foreach (var button in (ReadOnlySpan<PushButton>)[m_Join, m_Leave, m_Snatch, m_GiveUp])
            button.Await(answer);
    }

    private void ShowOwnPlace()
    {
        if (Table.IsBanker)
            m_Place.Text = StringTable.Instance.GetString("On_go");
        else if (Table.IsInLine)
            m_Place.Text = (Table.MySeatIndex + 1).ToString(CultureInfo.InvariantCulture);
        else
            m_Place.Text = StringTable.Instance.GetString("Notqueued");
    }

    private void ShowList()
    {
        // The queue ends at the first entry with user ID 0. The array fixes the result, so the
        // test for an empty queue and the rows use the same players.
        var queue = Table.TableWriteBankerList.TakeWhile(static waiting => waiting.dwUserID != 0).ToArray();
        m_Nobody.Shown = queue.Length == 0;
        // Counted across the callback's calls, so the numbers are right only if the grid fills its
        // rows once each and in queue order.
        var position = 0;
        m_List.Fill(queue, (row, waiting) =>
        {
            position++;
            row.SetText("Number", position.ToString(CultureInfo.InvariantCulture));
            row.SetText("Name", waiting.NickName);
            row.SetText("Gold", Window.GoldToShow(waiting, Window.Style.QueueGold));
        });
    }

    private void AskToJoin()
    {
        var neededGold = Table.Config.JoinBankerGlobelSum;
        if (PlayerRole.Instance.RoleMe.GetGlobel() < neededGold)
        {
            var sum = Utility.NumberToStr(neededGold);
            Window.ShowMessageBox("UOM_Brolla_UpHostFail", MssageType.Brolla_UpHostFail_Tips, sum);
        }
        Window.AskHall(Table.OnRoleJoinWriteBankerList);
    }

    private void OfferFirstPlace()
    {
        // A click has no effect, not even a message, while the table doesn't allow the player to
        // go first.
        if (!Table.MayGoFirst())
            return;
        var price = Utility.NumberToStr(Table.Config.GetNextBankerNeedGlobel);
        var neededGold = Utility.NumberToStr(Table.Config.JoinBankerGlobelSum);
        // Sends no request itself: it only presents the price of the first place and the gold that
        // a banker needs, under the message type that the table's style supplies.
        Window.ShowMessageBox("UOM_Brolla_SnatchHost", Window.Style.SnatchHost, price, neededGold);
    }
}
