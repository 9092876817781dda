using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>What the hall needs of a sub-game. The game hands itself to the <see cref="GameLogicMgr"/> at the start.</summary>
public interface ISubGame
{
    /// <summary>End for a game that the lobby's list does not hold.</summary>
    GameKind Kind { get; }

    /// <summary>Its window is open.</summary>
    bool IsOpen { get; }

    /// <summary>Asks the server for a place. Its answer opens the window.</summary>
    void Join();

    void ShutDown();

    void Update(float delta)
    {
    }

    /// <summary>Tells the server that the player leaves the table.</summary>
    void LeaveTable()
    {
    }

    /// <summary>The program is put away: nobody waits for a banker who isn't there. False for a game without one.</summary>
    bool LeaveBankerSeat() => false;

    /// <summary>The link is back, but not the place: sits down again where the game allows it.</summary>
    void Rejoin()
    {
    }

    /// <summary>The hall tells everybody of a win here. The player's own one may wait until he has seen it.</summary>
    void Announce(NoticeInfo win) => GlobalHallUIMgr.Instance.ShowSystemNotice(win);

    /// <summary>Another player may come next.</summary>
    void ForgetLastBet()
    {
    }
}
