using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Windows;

/// <summary>
/// A sub-game as the rest of the client sees it. Its main window implements this interface and is passed to the
/// <see cref="GameLogicMgr"/> at the start of the client. While the window is open, the lobby is hidden.
/// <see cref="BaseWnd"/> already implements IsShow and ShutDown.
/// </summary>
public interface ISubGame
{
    /// <summary><see cref="GameKind.End"/> for a game that isn't in the lobby's list of games.</summary>
    GameKind Kind { get; }

    /// <summary>Number that is reported with payments that the player starts in this game.</summary>
    uint PayPosition => GlobalHallUIMgr.LobbyPosition;

    /// <summary>
    /// Layout of the bar for scrolling news, in the game's colours and at its position. Null for the standard bar.
    /// </summary>
    string? NewsBar => null;

    bool IsShow();

    /// <summary>
    /// False if the player can't join anyway, so that the hall needn't be asked. He has then been told why.
    /// </summary>
    bool MayJoin() => true;

    /// <summary>
    /// Loads on other threads what the window shows first, and what would later delay a frame. The loading window is
    /// open in the meantime.
    /// </summary>
    Task Prepare() => ResManager.Instance.Prepare(GetType());

    /// <summary>
    /// Asks the hall to let the player in; its reply opens the window. A game that needs no seat opens it at once.
    /// Returns false if the player can't join. He has then been told why.
    /// </summary>
    bool Join();

    void ShutDown();

    /// <summary>Called in every frame, whether the game is open or not.</summary>
    void Update(float delta) { }

    /// <summary>
    /// Tells the hall that the player leaves the table, or doesn't come although the hall has let him in.
    /// </summary>
    void LeaveTable() { }

    /// <summary>
    /// Called when the program goes to the background or the machine has slept. Takes the player out of the queue to be
    /// the banker, unless he has paid for his position in it. Returns true if he is to be asked, after a longer
    /// absence, whether to return to the lobby or log off; false if he has paid, and for a game without a banker.
    /// </summary>
    bool LeaveBankerQueue() => false;

    /// <summary>
    /// Called after each reconnect, since the player has lost his seat. Asks the hall for a seat again if the game
    /// allows it.
    /// </summary>
    void Rejoin() { }

    /// <summary>
    /// Called when the player is to leave the game for something else, such as a contest's room. Calls
    /// <paramref name="go"/>, but asks the player first if he would lose something. If he has to stay, as a banker
    /// does, he is told so instead.
    /// </summary>
    void CallAway(Action go) => go();

    /// <summary>
    /// Shows the hall's announcement of a win in this game. The player's own win may be held back until the game has
    /// shown it to him.
    /// </summary>
    void Announce(NoticeInfo win) => GlobalHallUIMgr.Instance.ShowSystemNotice(win);

    /// <summary>
    /// Called when the program goes to the background or the machine has slept. Pauses a game that runs by itself.
    /// </summary>
    void TakeBreak() { }

    /// <summary>Called at log-off, since another player may log on next.</summary>
    void ForgetLastBet() { }
}
