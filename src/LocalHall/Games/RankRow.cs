using System.Xml.Linq;

namespace Dorvane.LocalHall.Games;

/// <summary>Writes the rows of the ranking files that small games have.</summary>
internal static class RankRow
{
    /// <param name="userID">0 for a bot without a profile.</param>
    /// <param name="result">What the player has achieved, with the names that the game's client expects.</param>
    public static XElement Write(int index, uint userID, string name, params XAttribute[] result) =>
        new(
            "Rank",
            new XAttribute("Index", index),
            new XAttribute("FaceID", 0),
            new XAttribute("UserID", userID),
            new XAttribute("Gender", 0),
            new XAttribute("Name", name),
            new XAttribute("TitleID", 0),
            new XAttribute("VipLevel", 0),
            result
        );
}
