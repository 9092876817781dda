using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Remembers the player's open ID in the chat app for <see cref="RoleOpenIdConfig.saveTime"/> hours, so that he can log
/// on again without confirming it there.
/// </summary>
public static class ChatAppFile
{
    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>The current local time, in whole hours since the year 1.</summary>
    private static uint HourNow =>
        unchecked((uint)(RunningClient.Current.Host.Clock.GetLocalNow().Ticks / TimeSpan.TicksPerHour));

    public static void Write(string openid)
    {
        Windows.openid = openid;
        if (IsFileName(openid))
            AccountFile.TryWrite(NameOf(openid), file =>
            {
                file.Write(openid);
                file.Write(HourNow);
            });
    }

    /// <summary>Returns the remembered open ID; null if there is none or if it has expired.</summary>
    public static string? Read()
    {
        if (!IsFileName(Windows.openid))
            return null;

        var name = NameOf(Windows.openid);
        var storedID = "";
        var storedHour = 0u;
        var isRead = AccountFile.TryRead(name, file =>
        {
            var id = file.ReadString();
            storedHour = file.ReadUInt32();
            // Set last, so that it stays empty if the file is damaged.
            storedID = id;
        });
        if (!isRead || storedID.Length == 0)
            return null;

        Windows.openid = storedID;
        var ageInHours = unchecked(HourNow - storedHour);
        if (ageInHours < FishConfig.Instance.m_openid.saveTime)
            return storedID;
        RuntimeInfo.Instance.DeleteLocalFile(name);
        return null;
    }

    private static string NameOf(string openid) => $"wxInfo{openid}.dat";

    /// <summary>
    /// True if the open ID can be used in a file name. It comes from outside and must not lead to another folder.
    /// </summary>
    private static bool IsFileName(string openid) =>
        openid.Length > 0 && openid.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');
}
