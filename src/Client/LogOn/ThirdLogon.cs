namespace Dorvane.Client.LogOn;

/// <summary>Whether the player has logged on with the account of another service. He then has no password for this game.</summary>
public sealed class ThirdLogon : Singleton<ThirdLogon>
{
    public bool m_blogon { get; set; }
}
