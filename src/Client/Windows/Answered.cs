using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Windows;

/// <summary>
/// Event: a command of type T has arrived from the hall, and the player's state has handled it. For listeners that
/// don't need the command's content.
/// </summary>
public sealed class Answered<T>
    where T : NetCmdBase
{
    /// <summary>The only instance, since the event has no data.</summary>
    internal static readonly Answered<T> Once = new();
}
