/*
 * Turns a ranking file's name into a contest and an end time, and a sorted ranking into the file's
 * content. Contests.Publish calls TryRead and goes on only if it succeeds; ListOf then calls Write
 * if no list is stored for the game.
 */
using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>The ranking of a contest's game, as the file that clients download.</summary>
internal static class RankFile
{
    /// <summary>
    /// Reads from a file's name which contest it is for, and when the game ended:
    /// month_{contest}_{year}_{month}_{day}_{hour}_{minute}.xml.
    /// </summary>
    public static bool TryRead(string path, out byte contestID, out DateTime end)
    {
        contestID = 0;
        end = default;
        var name = Path.GetFileNameWithoutExtension(path);
        // The limit of 3 leaves the underscores within the time alone: month_3_ followed by five
        // time fields gives month, 3 and the whole time.
        var parts = name.Split('_', 3);
        if (parts is not [_, var id, var time])
            return false;

        var culture = CultureInfo.InvariantCulture;
        // Signs and spaces are refused, and a number above 255 fails.
        if (!byte.TryParse(id, NumberStyles.None, culture, out contestID))
            return false;
        return DateTime.TryParseExact(time, "yyyy_M_d_H_m", culture, DateTimeStyles.None, out end);
    }

    public static byte[] Write(tagMonthConfig contest, IEnumerable<Standing> standings)
    {
        var list = new XElement("r", new XAttribute("MonthID", contest.MonthID));
        // Rows are numbered in the order given, so callers must sort first; places beyond RankSum
        // are cut off.
        var ranked = standings.Take(contest.RankSum);
        foreach (var (index, standing) in ranked.Index())
        {
            var row = new XElement(
                "RoleInfo",
                new XAttribute("Index", index + 1),
                new XAttribute("UserID", standing.Role.dwUserID),
                new XAttribute("NickName", standing.Role.NickName),
                new XAttribute("Socre", standing.Score),
                new XAttribute("VipSocre", standing.VipScore),
                new XAttribute("FaceID", standing.Role.dwFaceID)
            );
            list.Add(row);
        }
        return ListFile.Write(list);
    }
}
