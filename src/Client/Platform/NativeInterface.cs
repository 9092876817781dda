using System.Text;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

/// <summary>
/// Functions of the device. On a phone, the app around the client carries them out; on a desktop, the client does it
/// itself where it can. Messages may be sent from any thread: they are queued and shown on the main thread.
/// </summary>
public static class NativeInterface
{
    private static IActivity? Activity => SDKMgr.Instance.AndroidObj;

    private static string ImageFolder => RuntimeInfo.Instance.LocalDir + "/images";

    public static void ShowMsg(string msgid, ushort code, bool bclose, bool bblock) =>
        BlockLogic.Instance.AddBlock(msgid, code, bclose, bblock, url: false);

    /// <summary>Shows a message that blocks the game, and ends the program when the player closes it.</summary>
    public static void ShowMsgAndExit(string msgid, ushort code) => ShowMsg(msgid, code, bclose: true, bblock: true);

    /// <summary>
    /// Tells the player that this client is too old, offers the address of the new one, and ends the program when he
    /// closes the message.
    /// </summary>
    public static void DownNewClientVersion(string url) =>
        BlockLogic.Instance.AddBlock(url, code: 0, bclose: true, bblock: true, url: true);

    /// <summary>
    /// Always false: there is no security service on this platform, so the caller resolves the host name itself.
    /// </summary>
    public static bool GetSecurityServerIP(
        string host,
        ushort port,
        int protocol,
        out string newHost,
        out ushort newPort
    )
    {
        newHost = "";
        newPort = 0;
        return false;
    }

    /// <summary>
    /// Computes the three digests that the servers get instead of a password. <paramref name="str"/> isn't used.
    /// </summary>
    public static bool ComputeCrc(string str, string pwd, out uint crc1, out uint crc2, out uint crc3)
    {
        var suffixes = PublisherSettings.PasswordSuffixes;
        crc1 = Digest(suffixes[0]);
        crc2 = Digest(suffixes[1]);
        crc3 = Digest(suffixes[2]);
        return true;

        uint Digest(string suffix)
        {
            var text = (pwd + suffix).ToLowerInvariant().Trim();
            return Crc.Crc32(Encoding.Latin1.GetBytes(text));
        }
    }

    /// <summary>Does nothing: the game isn't in a store on this platform.</summary>
    public static void RefreshAppStore() { }

    /// <summary>Lets the player choose a picture as his avatar.</summary>
    public static void OpenPhoto()
    {
        if (Activity is { } activity)
            activity.Call("_OpenPhoto", ImageFolder);
        else
            RunningClient.Current.StartInnerCoroutine(ChoosePicture());
    }

    /// <summary>
    /// Copies a text and tells the player whether it worked. False if it didn't, for example because another program
    /// holds the clipboard.
    /// </summary>
    public static bool CopyToClipboard(string text)
    {
        var device = RunningClient.Current.Host.Device;
        if (Activity is { } activity)
            activity.Call("_CopyToClipboard", text);
        else
            device.Clipboard = text;

        var isCopied = Activity is not null || device.Clipboard == text;
        return TellCopied(isCopied);
    }

    public static string GetClipboard() =>
        Activity?.CallText("getTextFromClipboard") ?? RunningClient.Current.Host.Device.Clipboard;

    /// <summary>
    /// Logs on with the chat app. Without the app, test builds use a development account; others only show a tip.
    /// </summary>
    public static void WeiXinLogin()
    {
        if (Activity is { } activity)
            activity.Call("_WeiXinLogin");
        else if (ServerSetting.Instance.IS_TEST)
            SDKMgr.Instance.ThirdLogin?.Invoke(PublisherSettings.DevelopmentOpenID, "");
        else
            GlobalHallUIMgr.Instance.Tip("NotOnThisDevice", 2);
    }

    /// <param name="circleOfFriends">True to share with all friends, false to send the link to one of them.</param>
    public static void WeiXinShareUrl(string url, string title, string description, bool circleOfFriends) =>
        Share("_WeiXinShareUrl", url, title, description, circleOfFriends);

    /// <returns>False if the picture can't be shared.</returns>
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

    /// <summary>
    /// Copies a picture to the clipboard, so that the player can share it himself, and tells him whether it worked.
    /// </summary>
    /// <returns>True if the picture is on the clipboard.</returns>
    public static bool BeginShare(string imagePath)
    {
        var picture = LocalFile.TryRead(imagePath);
        return TellCopied(picture is not null && RunningClient.Current.Host.Device.CopyPicture(picture));
    }

    // A desktop has none of the following IDs.
    public static string GetDeviceIMEI() => Activity?.Imei ?? "";

    public static string GetAndroidID() => Activity?.AndroidID is { Length: > 0 } id ? id : "none";

    public static string GetOAID() => "";

    /// <summary>
    /// Shares a link through the chat app. Without the app, the link is copied, so that the player can share it
    /// himself.
    /// </summary>
    private static void Share(string method, string link, string title, string description, bool circleOfFriends)
    {
        if (Activity is { } activity)
        {
            activity.Call(method, link, title, description, circleOfFriends);
            return;
        }

        var isCopied = CopyToClipboard(link);
        if (isCopied)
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
        var path = chosen.IsCompletedSuccessfully ? chosen.GetAwaiter().GetResult() : null;
        if (!string.IsNullOrEmpty(path))
            HeaderManager.Instance.UploadHeader(path);
    }
}
