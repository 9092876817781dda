using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>Deletes old rankings from the local files.</summary>
internal static class CachedLists
{
    private static readonly TimeSpan m_KeepContests = TimeSpan.FromDays(7);

    /// <summary>Deletes the rankings of all days but today, and of contests that ended at least a week ago.</summary>
    public static void RemoveOld()
    {
        var now = SystemTime.Instance.GetSystemDateTime;
        var today = GameDay.Now.Date;
        var currentRanks = string.Create(
            CultureInfo.InvariantCulture,
            $"Rank_{today.Year}_{today.Month}_{today.Day}.xml"
        );

        foreach (var path in RuntimeInfo.Instance.GetLocalFiles())
        {
            var name = Path.GetFileName(path);
            if (name.Contains(".xml", StringComparison.Ordinal) && IsOld(name))
                RuntimeInfo.Instance.DeleteLocalFile(name);
        }

        bool IsOld(string name)
        {
            if (name.Contains("Rank_", StringComparison.Ordinal))
                return name != currentRanks;
            if (!name.Contains("Month_", StringComparison.Ordinal))
                return false;
            if (ReadEnd(name) is not { } end)
                return false;
            var age = now - end;
            return age >= m_KeepContests;
        }
    }

    /// <summary>
    /// Reads a contest's end from a file name like Month_{contest}_{year}_{month}_{day}_{hour}_{minute}.xml; null for
    /// other names.
    /// </summary>
    private static DateTime? ReadEnd(string name)
    {
        var parts = name[..name.IndexOf(".xml", StringComparison.Ordinal)].Split('_', 3);
        if (parts.Length != 3)
            return null;

        var isTime = DateTime.TryParseExact(
            parts[2], "yyyy_M_d_H_m", CultureInfo.InvariantCulture, DateTimeStyles.None, out var end
        );
        return isTime ? end : null;
    }
}
