/*
 * Gives up its turn in the greeting, so the next check runs.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_SystemNotice : LaterPanel
{
    public void IsCanCheck() => Skip();
}
