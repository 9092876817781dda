namespace Dorvane.Client.Config;

/// <summary>
/// A gift: its price, and the charm points that the player who receives it gains or, if negative, loses.
/// </summary>
public sealed record tagCharmOnce(
    byte Index,
    uint UserGlobel,
    uint UserMedal,
    uint UserCurrcey,
    int ChangeCharmValue,
    uint ItemID,
    uint ItemSum,
    string PicName,
    string Background
);
