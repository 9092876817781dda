namespace Dorvane.Client.App;

/// <summary>Leads new players by the hand: not built yet.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    /// <summary>Where the player is.</summary>
    public ETutorialScene curScene { get; set; }

    public bool Init() => true;

    /// <summary>From the first step on.</summary>
    public void Begin()
    {
    }

    public void Update(float delta)
    {
    }
}
