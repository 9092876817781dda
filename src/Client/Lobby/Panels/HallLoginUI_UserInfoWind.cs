/*
 * Shows the shared notice and ignores isgettobindphone, whichever value callers pass.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_UserInfoWind : LaterPanel
{
    public void InitGameOnject(bool isgettobindphone) => Tell();
}
