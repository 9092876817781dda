/*
 * Takes its turn in the greeting by handing straight over to the next check.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_Activity : LaterPanel
{
    public void IsCanCheck() => Skip();
}
