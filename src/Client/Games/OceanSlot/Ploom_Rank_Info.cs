using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>A great win of the day. BonusTitle is the key of its kind's text.</summary>
public sealed record Ploom_Rank_Info(string NickName, uint BetEachLine, string BonusTitle, float Multiple, long Bonus, long Time)
{
    public static Ploom_Rank_Info Read(XElement row) => new(
        row.Text("Name"), row.U32("BetGoldEachLine"), row.Text("BonusTitle"), row.F32("Multiple"), row.I64("Bonus"), row.I64("Time"));
}
