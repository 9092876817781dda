/*
 * Shows the shared notice when opened, but passes silently in the greeting.
 */
namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoinUI_SignIn : LaterPanel
{
    public void InitGameObj() => Tell();
    public void IsCanCheck() => Skip();
}
