using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>A player's best run of the day.</summary>
/// <param name="bIndex">His rank, counted from 0.</param>
public sealed record Skellan_Rank_Info(byte bIndex, uint dwUserID, string NickName, uint distance)
{
    public static Skellan_Rank_Info Read(XElement row) =>
        new(row.U8("Index"), row.U32("UserID"), row.Text("Name"), row.U32("Distance"));
}
