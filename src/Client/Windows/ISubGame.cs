using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Windows;

/// <summary>
/// What the hall needs of a sub-game: its main window says it, and hands itself to the <see cref="GameLogicMgr"/> at the start. While it is open, the lobby steps
/// aside. A <see cref="BaseWnd"/> has most of it already.
/// </summary>
public interface ISubGame
{
    /// <summary>End for a game that the lobby's list does not hold.</summary>
    GameKind Kind { get; }

    /// <summary>What payments that start here are booked under.</summary>
    uint PayPosition => GlobalHallUIMgr.LobbyPosition;

    /// <summary>The bar through which the running news go here, in the game's colours and at its place; null for the hall's own.</summary>
    string? NewsBar => null;

    bool IsShow();

    /// <summary>False for a player who needn't even ask for a place, and has been told why.</summary>
    bool MayJoin() => true;

    /// <summary>What it shows at once and what would later hold up a frame is read by other threads, while the waiting sign stands.</summary>
    Task Prepare() => ResManager.Instance.Prepare(GetType());

    /// <summary>Asks the hall for a place; its answer opens the window. False for a player who can't have one, and has been told why.</summary>
    bool Join();

    void ShutDown();

    /// <summary>In every frame, open or not.</summary>
    void Update(float delta)
    {
    }

    /// <summary>Tells the hall that the player leaves the table.</summary>
    void LeaveTable()
    {
    }

    /// <summary>
    /// The program is put away: nobody waits for a banker who isn't there. False for a game without one: only at a table with a banker is the player asked later
    /// whether he wants on.
    /// </summary>
    bool LeaveBankerSeat() => false;

    /// <summary>The link is back, but not the place: sits down again where the game allows it.</summary>
    void Rejoin()
    {
    }

    /// <summary>The player is called elsewhere, as into a contest's room. Where he would lose something he is asked first.</summary>
    void CallAway(Action go) => go();

    /// <summary>The hall tells everybody of a win here. The player's own one may wait until he has seen it.</summary>
    void Announce(NoticeInfo win) => GlobalHallUIMgr.Instance.ShowSystemNotice(win);

    /// <summary>The program is put away, or the machine slept: what runs by itself stands still.</summary>
    void TakeBreak()
    {
    }

    /// <summary>Another player may come next.</summary>
    void ForgetLastBet()
    {
    }
}
