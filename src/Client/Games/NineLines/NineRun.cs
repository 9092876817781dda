namespace Dorvane.Client.Games.NineLines;

/// <summary>Equal symbols in a row, counted from one end of a line. Wilds are included.</summary>
/// <param name="Symbol">Trov if all of them are wild.</param>
/// <param name="Wilds">Number of wilds at the beginning of the run. They are also a run of their own, which may be
/// worth more.</param>
public readonly record struct NineRun(Trov_CardType Symbol, int Length, int Wilds = 0)
{
    public bool IsWin => Length >= 3;
}
