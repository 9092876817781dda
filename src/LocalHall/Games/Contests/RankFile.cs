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
    public static bool TryRead(string path, out byte month, out DateTime end)
    {
        month = 0;
        end = default;
        return Path.GetFileNameWithoutExtension(path).Split('_', 3) is [_, var id, var time]
            && byte.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out month)
            && DateTime.TryParseExact(time, "yyyy_M_d_H_m", CultureInfo.InvariantCulture, DateTimeStyles.None, out end);
    }

    public static byte[] Write(tagMonthConfig contest, IEnumerable<Standing> places) =>
        ListFile.Write(
            new XElement(
                "r",
                new XAttribute("MonthID", contest.MonthID),
                places
                    .Take(contest.RankSum)
                    .Select(
                        static (standing, place) =>
                            new XElement(
                                "RoleInfo",
                                new XAttribute("Index", place + 1),
                                new XAttribute("UserID", standing.Role.dwUserID),
                                new XAttribute("NickName", standing.Role.NickName),
                                new XAttribute("Socre", standing.Score),
                                new XAttribute("VipSocre", standing.VipScore),
                                new XAttribute("FaceID", standing.Role.dwFaceID)
                            )
                    )
            )
        );
}
