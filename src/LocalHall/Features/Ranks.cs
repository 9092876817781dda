using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Games.FishPool;

namespace Dorvane.LocalHall.Features;

/// <summary>Who is best in the hall, as a file for everybody.</summary>
internal sealed class Ranks : Feature
{
    private const int Most = 50;

    public Ranks(Hall hall) : base(hall) => OnFile("xml/rank_", _ => Encoding.UTF8.GetBytes(Write().ToString()));

    private XElement Write() => new("FishRanks", new XElement(
        "FishRook",
        new XAttribute("TypeID", (byte)RankType.Tamsel_Rank),
        Hall.Get<FishPools>().Heaviest.Take(Most).Select(static (one, i) => new XElement(
            "Info",
            new XAttribute("Index", i + 1),
            new XAttribute("FaceID", one.Owner.dwFaceID),
            new XAttribute("UserID", one.Owner.dwUserID),
            new XAttribute("Gender", one.Owner.bGender ? 1 : 0),
            new XAttribute("Name", one.Owner.NickName),
            new XAttribute("TitleID", one.Owner.TitleID),
            new XAttribute("VipLevel", one.Owner.VipLevel),
            new XAttribute("Param", one.Gold)))));
}
