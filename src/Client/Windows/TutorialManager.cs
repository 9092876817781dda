namespace Dorvane.Client.Windows;

/// <summary>Leads new players by the hand: not built yet.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    /// <summary>Where the player is.</summary>
    public ETutorialScene curScene { get; set; }

    /// <summary>Nobody is being led.</summary>
    public bool HasFinish => true;

    public bool Init() => true;

    /// <summary>From the first step on.</summary>
    public void Begin()
    {
    }

    /// <summary>The player has done what he was told.</summary>
    public void NextStep()
    {
    }

    public void Update(float delta)
    {
    }
}
