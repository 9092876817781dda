namespace Dorvane.LocalHall.Games;

/// <param name="Player">0 for a regular.</param>
/// <param name="Bet">On a line.</param>
/// <param name="Kind">As the slot numbers them.</param>
/// <param name="Symbol">What filled the whole window, where it did.</param>
internal sealed record SlotWin(string Name, uint Player, int Bet, long Gold, ushort Kind, long Time, byte Symbol = 0);
