namespace Dorvane.Client.Lobby.Panels;

/// <summary>Not built yet.</summary>
public sealed class HallLoginUI_CDKey : LaterPanel
{
    public void ShowCDKeyWnd() => Tell();
}
