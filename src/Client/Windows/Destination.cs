namespace Dorvane.Client.Windows;

/// <summary>
/// Where the player wants to go: into a sub-game, or into a fish room, which is named by its number. He waits for one place at a time. The hall may still let him
/// into one that he has given up: then its answer came too late.
/// </summary>
public sealed class Destination : Singleton<Destination>
{
    private readonly HashSet<object> m_GivenUp = [];
    private readonly HashSet<object> m_Unanswered = [];
    private Action m_GiveUp = static () => { };

    /// <summary>The one that he waits for; null while there is none.</summary>
    public object? Place { get; private set; }

    /// <summary>He may have asked for it again since: then the next answer is welcome, and those after it are late.</summary>
    public bool IsGivenUp(object place) => !place.Equals(Place) && m_GivenUp.Contains(place);

    /// <summary>
    /// The hall has answered about a place. True if that belongs to a wish which he has given up: once for each, since not every refusal names the place that it is about.
    /// </summary>
    public bool TakeLate(object place) => !place.Equals(Place) && m_Unanswered.Remove(place);

    /// <summary>He was there, and has left. Should the hall let him in once more, nobody has asked for it.</summary>
    public void Leave(object place) => m_GivenUp.Add(place);

    /// <summary>Gives up the one before.</summary>
    /// <param name="giveUp">He wants to go elsewhere, or nowhere, before the hall has answered.</param>
    public void Choose(object place, Action giveUp)
    {
        GiveUp();
        (Place, m_GiveUp) = (place, giveUp);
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

    /// <summary>The hall has answered.</summary>
    public void End() => Place = null;

    /// <summary>Another player may come next.</summary>
    public void Forget()
    {
        Place = null;
        m_GivenUp.Clear();
        m_Unanswered.Clear();
    }
}
