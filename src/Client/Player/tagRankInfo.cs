using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>A player's row in one of the daily rank lists.</summary>
/// <param name="Param">The value by which the players are ranked.</param>
public record tagRankInfo(
    uint dwUserID,
    byte bIndex,
    uint dwFaceID,
    byte TitleID,
    bool Gender,
    string NickName,
    long Param,
    uint VipLevle
)
{
    public static tagRankInfo Read(XElement row) =>
        new(
            row.U32("UserID"),
            row.U8("Index"),
            row.U32("FaceID"),
            row.U8("TitleID"),
            row.U8("Gender") == 1,
            row.Text("Name"),
            row.I64("Param"),
            row.U32("VipLevel")
        );
}
