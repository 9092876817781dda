namespace Dorvane.Client.Windows;

/// <summary>What the head bar shows: the player, or his contest.</summary>
public enum HeadStatue
{
    Head_Normal,
    Head_Contest,
}
