namespace Dorvane.Client.Lobby.Panels;

/// <summary>A panel of the lobby that is not built yet, with what others already call.</summary>
public abstract class LaterPanel
{
    public static void Tell() => GlobalHallUIMgr.Instance.TellLater();

    /// <summary>The greeting has nothing to show: the next one's turn.</summary>
    protected static void Skip() => HallRunTimeInfo.Instance.Login_UI?.CheckNext();
}
