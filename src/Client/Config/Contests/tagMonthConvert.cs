namespace Dorvane.Client.Config;

/// <summary>The price of contest gold, up to purchase number ConvertSum.</summary>
public sealed record tagMonthConvert(byte ConvertSum, uint LostGlobel, uint LostMedal, uint LostCurrey, uint AddMonthGlobel);
