/*
 * Answers a request for the ranks with the shared TellLater notice.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_Rank : LaterPanel
{
    public void InitGameObj() => Tell();
}
