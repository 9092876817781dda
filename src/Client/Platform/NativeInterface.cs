using System.Text;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>
/// What the client asks of the machine. A phone's own program answers by name; where there is none, a desktop does it or the wish comes to nothing.
/// Messages may be raised on any thread; the queue shows them on the main one.
/// </summary>
public static class NativeInterface
{
    private static IActivity? Activity => SDKMgr.Instance.AndroidObj;

    private static string ImageFolder => RuntimeInfo.Instance.LocalDir + "/images";

    public static void ShowMsg(string msgid, ushort code, bool bclose, bool bblock) => BlockLogic.Instance.AddBlock(msgid, code, bclose, bblock, false);

    /// <summary>A message that stops everything and ends the program when it is answered.</summary>
    public static void ShowMsgAndExit(string msgid, ushort code) => ShowMsg(msgid, code, true, true);

    /// <summary>Offers the address of the client that this one must be replaced by.</summary>
    public static void DownNewClientVersion(string url) => BlockLogic.Instance.AddBlock(url, 0, true, true, true);

    /// <summary>No guarded address is known here: the caller resolves the host itself.</summary>
    public static bool GetSecurityServerIP(string host, ushort port, int protocol, out string newHost, out ushort newPort)
    {
        (newHost, newPort) = ("", 0);
        return false;
    }

    /// <summary>The digests by which a password is known outside. The first text plays no part.</summary>
    public static bool ComputeCrc(string str, string pwd, out uint crc1, out uint crc2, out uint crc3)
    {
        var suffixes = PublisherSettings.PasswordSuffixes;
        (crc1, crc2, crc3) = (Digest(suffixes[0]), Digest(suffixes[1]), Digest(suffixes[2]));
        return true;

        uint Digest(string suffix) => Crc.Crc32(Encoding.Latin1.GetBytes((pwd + suffix).ToLowerInvariant().Trim()));
    }

    /// <summary>There is no store entry on this platform.</summary>
    public static void RefreshAppStore()
    {
    }

    /// <summary>Lets the player choose a picture of himself.</summary>
    public static void OpenPhoto()
    {
        if (Activity is { } activity)
            activity.Call("_OpenPhoto", ImageFolder);
        else
            RunningClient.Current.StartInnerCoroutine(ChoosePicture());
    }

    /// <summary>Says whether the text is really there: another program may hold the clipboard.</summary>
    public static bool CopyToClipboard(string text)
    {
        var device = RunningClient.Current.Host.Device;
        if (Activity is { } activity)
            activity.Call("_CopyToClipboard", text);
        else
            device.Clipboard = text;
        return TellCopied(Activity is not null || device.Clipboard == text);
    }

    public static string GetClipboard() => Activity?.CallText("getTextFromClipboard") ?? RunningClient.Current.Host.Device.Clipboard;

    /// <summary>Logs on with the chat app. Test builds do without it.</summary>
    public static void WeiXinLogin()
    {
        if (Activity is { } activity)
            activity.Call("_WeiXinLogin");
        else if (ServerSetting.Instance.IS_TEST)
            SDKMgr.Instance.ThirdLogin?.Invoke(PublisherSettings.DevelopmentOpenID, "");
        else
            GlobalHallUIMgr.Instance.Tip("NotOnThisDevice", 2);
    }

    /// <param name="circleOfFriends">For all friends to see, not for one.</param>
    public static void WeiXinShareUrl(string url, string title, string description, bool circleOfFriends) =>
        Share("_WeiXinShareUrl", url, title, description, circleOfFriends);

    /// <returns>False where the picture can't be passed on.</returns>
    public static bool WeiXinShareImage(string imagePath, string title, string description, bool circleOfFriends)
    {
        if (Activity is { } activity)
        {
            activity.Call("_WeiXinShareImage", imagePath, title, description, circleOfFriends);
            return true;
        }
        if (!BeginShare(imagePath))
            return false;
        SDKMgr.Instance.Shared?.Invoke();
        return true;
    }

    /// <summary>The player gets a picture, to pass it on himself.</summary>
    /// <returns>Whether it is really there.</returns>
    public static bool BeginShare(string imagePath)
    {
        var picture = LocalFile.TryRead(imagePath);
        return TellCopied(picture is not null && RunningClient.Current.Host.Device.CopyPicture(picture));
    }

    // Desktops have no such numbers.
    public static string GetDeviceIMEI() => Activity?.Imei ?? "";

    public static string GetAndroidID() => Activity?.AndroidID is { Length: > 0 } id ? id : "none";

    public static string GetOAID() => "";

    /// <summary>Without the chat app the player gets the link, to pass it on himself.</summary>
    private static void Share(string method, string what, string title, string description, bool circleOfFriends)
    {
        if (Activity is { } activity)
            activity.Call(method, what, title, description, circleOfFriends);
        else if (CopyToClipboard(what))
            SDKMgr.Instance.Shared?.Invoke();
    }

    private static bool TellCopied(bool isCopied)
    {
        GlobalHallUIMgr.Instance.Tip(isCopied ? "CopySucdess" : "Copy_Failed", 3);
        return isCopied;
    }

    private static IEnumerable<Wait> ChoosePicture()
    {
        var chosen = RunningClient.Current.Host.Device.ChoosePicture();
        yield return Wait.For(chosen);
        if (chosen.IsCompletedSuccessfully && chosen.GetAwaiter().GetResult() is { Length: > 0 } path)
            HeaderManager.Instance.UploadHeader(path);
    }
}
