/*
 * Accepts the call for the guide and does nothing, without a notice.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_MatchGuide : LaterPanel
{
    public void GetMathGuide() { }
}
