namespace Dorvane.Client.LogOn;

/// <summary>
/// Whether the player has logged on with the account of another service, so that he has no password for this game.
/// Nothing in the client sets this to true.
/// </summary>
public sealed class ThirdLogon : Singleton<ThirdLogon>
{
    public bool m_blogon { get; set; }
}
