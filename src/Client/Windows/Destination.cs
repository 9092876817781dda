namespace Dorvane.Client.Windows;

/// <summary>
/// The sub-game or fish room that the player is waiting to enter, only one at a time. A fish room is identified by its
/// number. The hall may still let the player into a game or room that he no longer waits for. This class recognises
/// such late replies.
/// </summary>
public sealed class Destination : Singleton<Destination>
{
    private readonly HashSet<object> m_GivenUp = [];
    private readonly HashSet<object> m_Unanswered = [];
    private Action m_GiveUp = static () => { };

    /// <summary>The sub-game or room that the player is waiting for; null if there is none.</summary>
    public object? Place { get; private set; }

    /// <summary>
    /// True if the player has given up or left this game or room at least once since he logged on, and isn't waiting
    /// for it now.
    /// </summary>
    public bool IsGivenUp(object place) => !place.Equals(Place) && m_GivenUp.Contains(place);

    /// <summary>
    /// Call this when the hall has replied about a game or room. Returns true if the reply belongs to a request that
    /// the player has given up. Only the first reply after that counts, since not every refusal names the game or room
    /// that it is about.
    /// </summary>
    public bool TakeLate(object place)
    {
        if (place.Equals(Place))
            return false;
        return m_Unanswered.Remove(place);
    }

    /// <summary>
    /// Remembers that the player has left a game or room. Unless he asks for it again, <see cref="IsGivenUp"/> then
    /// returns true for it, so that a late reply from the hall doesn't bring him back.
    /// </summary>
    public void Leave(object place) => m_GivenUp.Add(place);

    /// <summary>Starts waiting for a game or room, and gives up the previous one.</summary>
    /// <param name="giveUp">Called if the player stops waiting, or chooses another game or room, before the hall has
    /// replied.</param>
    public void Choose(object place, Action giveUp)
    {
        GiveUp();
        Place = place;
        m_GiveUp = giveUp;
    }

    public void GiveUp()
    {
        if (Place is not { } place)
            return;
        Place = null;
        m_GivenUp.Add(place);
        m_Unanswered.Add(place);
        m_GiveUp();
    }

    /// <summary>Ends the waiting after the hall has replied.</summary>
    public void End() => Place = null;

    /// <summary>Clears everything at log-off, since another player may log on next.</summary>
    public void Forget()
    {
        Place = null;
        m_GivenUp.Clear();
        m_Unanswered.Clear();
    }
}
