using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Platform;

/// <summary>What the client asks of the machine. Messages may be raised on any thread; the queue shows them on the main one.</summary>
public static class NativeInterface
{
    public static void ShowMsg(string msgid, ushort code, bool bclose, bool bblock) => BlockLogic.Instance.AddBlock(msgid, code, bclose, bblock, false);

    /// <summary>A message that stops everything and ends the program when it is answered.</summary>
    public static void ShowMsgAndExit(string msgid, ushort code) => ShowMsg(msgid, code, true, true);

    /// <summary>Offers the address of the client that this one must be replaced by.</summary>
    public static void DownNewClientVersion(string url) => BlockLogic.Instance.AddBlock(url, 0, true, true, true);

    /// <summary>Shows a message at once.</summary>
    public static void Block_ShowMsg(string msgid, ushort code, bool bclose)
    {
        var text = StringTable.Instance.GetString(msgid);
        if (code != 0)
            text += "\n ERROR:" + code;
        GlobalEffectMgr.Instance.Message.ShowBlocking(text, null);
    }

    public static void Block_ShowMsgAndExit(string msgid, ushort code) => Block_ShowMsg(msgid, code, false);

    public static void Block_DownNewClientVersion(string url) =>
        GlobalEffectMgr.Instance.Message.ShowBlocking(StringTable.Instance.GetString("need_ver_update", []), url);

    public static string GetMac() => RunningClient.Current.Host.Device.Id is { Length: > 0 } id ? id : "device-code-is-invalid";

    /// <summary>No guarded address is known here: the caller resolves the host itself.</summary>
    public static bool GetSecurityServerIP(string host, ushort port, int protocol, out string newHost, out ushort newPort)
    {
        (newHost, newPort) = ("", 0);
        return false;
    }

    /// <summary>There is no store entry on this platform.</summary>
    public static void RefreshAppStore()
    {
    }

    /// <summary>No social log-on is built yet.</summary>
    public static void WeiXinLogin()
    {
    }
}
