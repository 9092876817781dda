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
        if (ReadRecord(name) is not { } record)
            return null;
        if (record.OpenID.Length == 0)
            return null;

        // Keeps the stored ID as the current one even if it has expired: the player then only has to confirm it again
        // in the chat app.
        Windows.openid = record.OpenID;
        if (IsExpired(record.Hour))
        {
            RuntimeInfo.Instance.DeleteLocalFile(name);
            return null;
        }
        return record.OpenID;
    }

    /// <summary>
    /// Reads an open ID and the hour in which it was stored. Null if the file is missing, damaged or can't be read now.
    /// </summary>
    private static (string OpenID, uint Hour)? ReadRecord(string name)
    {
        (string, uint)? record = null;
        AccountFile.TryRead(name, file => record = (file.ReadString(), file.ReadUInt32()));
        return record;
    }

    private static bool IsExpired(uint storedHour)
    {
        var ageInHours = unchecked(HourNow - storedHour);
        return ageInHours >= FishConfig.Instance.m_openid.saveTime;
    }

    private static string NameOf(string openid) => $"wxInfo{openid}.dat";

    /// <summary>
    /// True if the open ID can be used in a file name. It comes from outside and must not lead to another folder.
    /// </summary>
    private static bool IsFileName(string openid) =>
        openid.Length > 0 && openid.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');
}
