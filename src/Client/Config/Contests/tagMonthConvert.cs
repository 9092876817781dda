namespace Dorvane.Client.Config;

/// <summary>
/// The price of contest gold. One price may hold for several purchases in a row, of which ConvertSum is the number of
/// the last.
/// </summary>
public sealed record tagMonthConvert(
    byte ConvertSum,
    uint LostGlobel,
    uint LostMedal,
    uint LostCurrey,
    uint AddMonthGlobel
);
