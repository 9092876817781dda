using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>Something that is sold for money.</summary>
/// <param name="Price">In hundredths of the currency unit.</param>
/// <param name="RechargeNum">How often a player can buy it in all; 0 if there is no limit.</param>
/// <param name="RechargeNumEachDay">How often a player can buy it each day. 0 means no limit, but a promotion with 0 is
/// never for sale.</param>
public sealed record SRechargeInfo(
    int RechargeID,
    ERechargeType RechargeType,
    string Name,
    string Icon,
    string Description,
    int Price,
    int Number,
    int NumberExtra,
    int AddRewardID,
    int RechargeNum,
    int RechargeNumEachDay
)
{
    /// <summary>
    /// The gold or diamonds that the offer brings, with the extra ones. A long, since two large numbers could overflow
    /// an int.
    /// </summary>
    public long Total => (long)Number + NumberExtra;

    /// <summary>
    /// The name of the picture to show. The web site may name one that this client doesn't have; a common picture is
    /// used instead.
    /// </summary>
    public string Picture
    {
        get
        {
            if (RunningClient.Current.Stage.Gallery.Has(Icon))
                return Icon;
            return RechargeType is ERechargeType.Gold or ERechargeType.Promotion ? "100" : "500";
        }
    }

    public string PriceString => StringTable.Instance.GetString("Money", Price / 100m);

    /// <summary>
    /// Whether a player has bought the offer as often as its total limit allows. The hall and the clients use the same
    /// check.
    /// </summary>
    public bool IsOver(SRechargeStatistics? bought) => RechargeNum > 0 && bought?.RechargeNum >= RechargeNum;

    /// <summary>
    /// Whether a player has bought the offer as often as its daily limit allows. A promotion without a daily limit is
    /// never for sale. The hall and the clients use the same check.
    /// </summary>
    public bool IsOverForToday(SRechargeStatistics? bought, DateTime now) =>
        (RechargeNumEachDay > 0 || RechargeType == ERechargeType.Promotion)
        && (bought?.Today(now) ?? 0) >= RechargeNumEachDay;

    /// <summary>
    /// Reads an offer from the web site's answer. Throws if a number is missing, since such an offer can't be sold.
    /// </summary>
    public static SRechargeInfo Read(WebData entry)
    {
        return new(
            RechargeID: Number("ID"),
            RechargeType: (ERechargeType)Number("RechargeType"),
            Name: entry["Name"].Text,
            Icon: entry["Icon"].Text,
            Description: entry["Description"].Text,
            Price: Number("Price"),
            Number: Number("Number"),
            NumberExtra: Number("NumberExtra"),
            AddRewardID: Number("AddRewardID"),
            RechargeNum: Number("RechargeNum"),
            RechargeNumEachDay: Number("RechargeNumEachDay")
        );

        int Number(string name) => entry[name].To<int>();
    }
}
