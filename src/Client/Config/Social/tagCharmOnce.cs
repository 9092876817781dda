namespace Dorvane.Client.Config;

/// <summary>One gift: its price, and the charm that it gives the other player, or takes.</summary>
public sealed record tagCharmOnce(
    byte Index, uint UserGlobel, uint UserMedal, uint UserCurrcey, int ChangeCharmValue, uint ItemID, uint ItemSum, string PicName, string Background);
