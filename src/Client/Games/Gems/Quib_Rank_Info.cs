using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Gems;

/// <summary>One of the day's highest wins. bIndex is its rank, counted from 0.</summary>
public sealed record Quib_Rank_Info(
    byte bIndex,
    string NickName,
    DiamondType GemKind,
    byte GemNum,
    float Multiple,
    long Bonus,
    long Time
)
{
    public static Quib_Rank_Info Read(XElement row) =>
        new(
            row.U8("Index"),
            row.Text("Name"),
            (DiamondType)row.U8("GemKind"),
            row.U8("GemNum"),
            row.F32("Multiple"),
            row.I64("Bonus"),
            row.I64("Time")
        );
}
