using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>One of the day's highest wins. BonusTitle is the text key for the kind of win.</summary>
public sealed record Ploom_Rank_Info(
    string NickName,
    uint BetEachLine,
    string BonusTitle,
    float Multiple,
    long Bonus,
    long Time
)
{
    public static Ploom_Rank_Info Read(XElement row) =>
        new(
            row.Text("Name"),
            row.U32("BetGoldEachLine"),
            row.Text("BonusTitle"),
            row.F32("Multiple"),
            row.I64("Bonus"),
            row.I64("Time")
        );
}
