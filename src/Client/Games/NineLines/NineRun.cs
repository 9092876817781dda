namespace Dorvane.Client.Games.NineLines;

/// <summary>Equal symbols from one end of a line on, wilds counted in.</summary>
/// <param name="Symbol">Trov where they are wild all along.</param>
public readonly record struct NineRun(Trov_CardType Symbol, int Length)
{
    public bool IsWin => Length >= 3;
}
