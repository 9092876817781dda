using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Windows;

/// <summary>The hall has said a T, and the player's state has taken it: for whoever waits for just that.</summary>
public sealed class Answered<T> where T : NetCmdBase
{
    /// <summary>There is nothing in it, so one does for all.</summary>
    internal static readonly Answered<T> Once = new();
}
