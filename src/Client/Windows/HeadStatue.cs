namespace Dorvane.Client.Windows;

/// <summary>What the head bar shows: the player's own data, or the contest that he takes part in.</summary>
public enum HeadStatue
{
    Head_Normal,
    Head_Contest,
}
