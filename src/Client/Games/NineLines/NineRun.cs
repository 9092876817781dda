namespace Dorvane.Client.Games.NineLines;

/// <summary>Equal symbols from one end of a line on, wilds counted in.</summary>
/// <param name="Symbol">Trov where they are wild all along.</param>
/// <param name="Wilds">With which it begins. They are a run of their own, and it may be worth more.</param>
public readonly record struct NineRun(Trov_CardType Symbol, int Length, int Wilds = 0)
{
    public bool IsWin => Length >= 3;
}
