namespace Dorvane.Client.App;

/// <summary>Leads new players by the hand: not built yet.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    public bool Init() => true;

    public void Update(float delta)
    {
    }
}
