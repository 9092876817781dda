namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>A player's state at the nine-line slot: his last bet, and what he may stake or play after it.</summary>
internal sealed class NineSeat
{
    /// <summary>Gold per line in the last spin.</summary>
    public int Bet { get; set; }

    /// <summary>Gold that the player may stake on the dice; 0 if there is nothing to double.</summary>
    public long Stake { get; set; }

    /// <summary>Rounds left on the bonus wheel, including the current one.</summary>
    public int WheelRounds { get; set; }

    public long WheelWin { get; set; }

    /// <summary>
    /// Counts the spins while a test sets <see cref="Fishing.TableSwitches.IsLucky"/>: the wins then lead to the dice
    /// and to the bonus wheel by turns.
    /// </summary>
    public int Spins { get; set; }

    /// <summary>Sets what the player may play after a spin: the bonus wheel or the dice.</summary>
    /// <param name="bet">Gold per line in this spin.</param>
    /// <param name="win">What the spin has won.</param>
    public void OpenBonus(int bet, int wheelRounds, long win)
    {
        Bet = bet;
        WheelRounds = wheelRounds;
        WheelWin = 0;
        // A win that leads to the wheel can't be doubled.
        Stake = wheelRounds > 0 ? 0 : win;
    }
}
