namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>
/// A player's state at the ocean slot: bonus games and free spins that are left, what he may stake, and his multiplier
/// cards.
/// </summary>
internal sealed class OceanSeat
{
    /// <summary>Free spins left. They are played at <see cref="FreeBet"/>, the bet that won them.</summary>
    public int FreeSpins { get; set; }

    public int FreeBet { get; set; }

    /// <summary>Gold per line in the last spin.</summary>
    public int Bet { get; set; }

    /// <summary>Shell games left, including the current one.</summary>
    public int ShellGames { get; set; }

    /// <summary>Rows already opened in the current shell game.</summary>
    public int ShellRow { get; set; }

    /// <summary>Gold won in all shell games since the last spin.</summary>
    public int ShellWin { get; set; }

    /// <summary>
    /// The most gold that the player may stake in the card game, where he guesses a card's colour or suit.
    /// </summary>
    public int Stake { get; set; }

    /// <summary>How often the player may still double his last win.</summary>
    public int DoubleUps { get; set; }

    /// <summary>
    /// Counts the spins while a test sets <see cref="Fishing.TableSwitches.IsLucky"/>: the wins then lead to the card
    /// game and to the shell game by turns.
    /// </summary>
    public int Spins { get; set; }

    /// <summary>The multiplier of the card in play; 1 if there is none.</summary>
    public int Multiple { get; set; } = 1;

    /// <summary>
    /// Spins left on each card of the bag that has been in play, by multiplier. They are kept when the player takes the
    /// card out of play.
    /// </summary>
    public Dictionary<int, uint> SpinsLeft { get; set; } = [];

    /// <summary>
    /// Spins left on cards that are no longer in the bag, by multiplier: older halls took a card out with its first
    /// spin. The player gets these cards back when he joins.
    /// </summary>
    public Dictionary<int, uint> Cards { get; set; } = [];

    /// <summary>Sets what the player may play after a spin: free spins, shell games and the card game.</summary>
    /// <param name="bet">Gold per line in this spin.</param>
    public void OpenBonus(int bet, int freeSpins, int shellGames, int stake, int doubleUps)
    {
        Bet = bet;
        FreeSpins += freeSpins;
        FreeBet = bet;
        ShellGames = shellGames;
        ShellRow = 0;
        ShellWin = 0;
        Stake = stake;
        DoubleUps = doubleUps;
    }

    /// <param name="doCardsWork">False if the bet is too high for cards. The card then loses no spin.</param>
    /// <returns>The factor for what the lines win in this spin. It doesn't apply to the jackpot.</returns>
    public int UseCard(bool doCardsWork)
    {
        if (!doCardsWork)
            return 1;
        var multiple = Multiple;
        if (multiple <= 1)
            return multiple;

        SpinsLeft[multiple]--;
        if (SpinsLeft[multiple] == 0)
        {
            SpinsLeft.Remove(multiple);
            Multiple = 1;
        }
        return multiple;
    }
}

/// <summary>
/// The jackpot. A line of five whales wins all of it at the highest bet, and proportionally less at lower bets.
/// </summary>
internal sealed class OceanPool
{
    /// <summary>The jackpot in thousandths of gold, so that even the share of a small bet counts.</summary>
    public long Thousandths { get; set; }

    public long Gold => Thousandths / 1000;
}
