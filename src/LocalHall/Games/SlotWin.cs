namespace Dorvane.LocalHall.Games;

/// <param name="Player">The winner's user ID; 0 for a bot.</param>
/// <param name="Bet">Gold on each line.</param>
/// <param name="Kind">The kind of win, as the slot numbers them.</param>
/// <param name="Symbol">The symbol that filled the whole screen, if one did.</param>
internal sealed record SlotWin(string Name, uint Player, int Bet, long Gold, ushort Kind, long Time, byte Symbol = 0);
