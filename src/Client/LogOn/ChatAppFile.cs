using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.LogOn;

/// <summary>Remembers for some hours who the player is in the chat app, so that he need not ask it again.</summary>
public static class ChatAppFile
{
    private static GlobalHallUIMgr Player => GlobalHallUIMgr.Instance;

    /// <summary>The hours go on counting in 32 bits.</summary>
    private static uint Hour => unchecked((uint)(RunningClient.Current.Host.Clock.GetLocalNow().Ticks / TimeSpan.TicksPerHour));

    public static void Write(string openid)
    {
        Player.openid = openid;
        if (IsFileName(openid))
            AccountFile.TryWrite(NameOf(openid), file =>
            {
                file.Write(openid);
                file.Write(Hour);
            });
    }

    /// <summary>Null when he is not remembered, or not any more.</summary>
    public static string? Read()
    {
        var (name, openid, hour) = (NameOf(Player.openid), "", 0u);
        if (!IsFileName(Player.openid) || !AccountFile.TryRead(name, file => (openid, hour) = (file.ReadString(), file.ReadUInt32())) || openid.Length == 0)
            return null;
        Player.openid = openid;
        if (unchecked(Hour - hour) < FishConfig.Instance.m_openid.saveTime)
            return openid;
        RuntimeInfo.Instance.DeleteLocalFile(name);
        return null;
    }

    private static string NameOf(string openid) => $"wxInfo{openid}.dat";

    /// <summary>The text comes from outside and must not lead to another folder.</summary>
    private static bool IsFileName(string openid) =>
        openid.Length > 0 && openid.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');
}
