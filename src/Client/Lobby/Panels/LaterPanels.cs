using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Lobby.Panels;

// Panels of the lobby that are not built yet, with what others already call. Whoever builds one puts it in the place of its lines here.

public abstract class LaterPanel
{
    public static void Tell() => GlobalHallUIMgr.Instance.TellLater();

    /// <summary>The greeting has nothing to show: the next one's turn.</summary>
    protected static void Skip() => HallRunTimeInfo.Instance.Login_UI?.CheckNext();
}

public sealed class HallLoginUI_SystemNotice : LaterPanel
{
    public void IsCanCheck() => Skip();
}

public sealed class HallLoginUI_Activity : LaterPanel
{
    public void IsCanCheck() => Skip();
}

public sealed class HallLoinUI_SignIn : LaterPanel
{
    public void InitGameObj() => Tell();
    public void IsCanCheck() => Skip();
}

public sealed class HallLoginUI_Rank : LaterPanel
{
    public void InitGameObj() => Tell();
}

public sealed class HallLoginUI_UserInfoWind : LaterPanel
{
    public void InitGameOnject(bool isgettobindphone) => Tell();
}

public sealed class HallLoginUI_CDKey : LaterPanel
{
    public void ShowCDKeyWnd() => Tell();
}

public sealed class HallLoginUI_MatchGuide : LaterPanel
{
    public void GetMathGuide() { }
}

/// <summary>A sub-game's way in.</summary>
public sealed class MiniGameWndItem : LaterPanel
{
    public static void OnBtnClick(GameKind kind, byte vipLevel) => Tell();

    /// <summary>Shows on the tile how far the game's pack has come.</summary>
    public static void ShowDownload(GameKind kind, Node tile) { }
}
