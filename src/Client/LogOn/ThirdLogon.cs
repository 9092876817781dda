namespace Dorvane.Client.LogOn;

/// <summary>Whether the player is here as who he is elsewhere: he has no password of ours then.</summary>
public sealed class ThirdLogon : Singleton<ThirdLogon>
{
    public bool m_blogon { get; set; }
}
