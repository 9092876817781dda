using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>The bonus games: the dice, on which a player can stake his win, and the wheel.</summary>
internal sealed partial class NineReels
{
    /// <summary>
    /// Stakes the player's last win on the sum of two dice. There is no reply if the guess is invalid, or if he has
    /// nothing to stake or can't pay it.
    /// </summary>
    private void ThrowDice(Player player, CL_Trov_BiBei_Start cmd)
    {
        var seat = player.State<NineSeat>();
        var guess = (BetType)cmd.DiceCompareType;
        var stake = (uint)seat.Stake;
        if (Switches.IsSilent || guess > BetType.Middle || stake == 0)
            return;
        if (!player.Take(Goods.Gold, stake))
            return;

        var (first, second) = DrawDice(guess);
        var outcome = OutcomeOf(first, second);
        var isWon = outcome == guess;
        // What the player wins he may stake again.
        seat.Stake = 0;
        if (isWon)
            seat.Stake = (long)Math.Min(stake * Pays.Dice(guess), uint.MaxValue);
        player.Give(Goods.Gold, (uint)seat.Stake);
        m_Answers.Send(
            player,
            CMD_LC_TrovGetBiBeiResult,
            new LC_Trov_Cmd_BiBeiRelult
            {
                S1 = (byte)first,
                S2 = (byte)second,
                WinScore = isWon ? seat.Stake : -stake,
                Result = (byte)outcome,
            }
        );
    }

    /// <summary>Throws two dice, until they show what a test asks for.</summary>
    private (int First, int Second) DrawDice(BetType guess)
    {
        // Null to leave it to chance.
        var wanted = Switches.Throws;
        if (IsLucky)
            wanted ??= guess;
        while (true)
        {
            var first = Chance.Next(1, 7);
            var second = Chance.Next(1, 7);
            if (wanted is null || wanted == OutcomeOf(first, second))
                return (first, second);
        }
    }

    /// <summary>Which guess two dice make right: that their sum is above, below or exactly 7.</summary>
    private static BetType OutcomeOf(int first, int second) =>
        (first + second).CompareTo(7) switch
        {
            > 0 => BetType.Big,
            < 0 => BetType.Small,
            _ => BetType.Middle,
        };

    /// <summary>Stops the bonus wheel's light at a random position, and draws the four cells in the middle.</summary>
    private void TurnWheel(Player player, CL_Trov_Cmd_VarnokStart cmd)
    {
        var seat = player.State<NineSeat>();
        if (Switches.IsSilent || seat.WheelRounds == 0)
            return;

        var (stop, symbol, cells) = DrawStop(seat);

        // The reply names the round that this turn belongs to, even if the exit ends it.
        var playedRound = seat.WheelRounds;
        if (symbol == Trov_CardType.Exit)
            seat.WheelRounds--;
        else
        {
            var win = seat.Bet * NineLine.Count * (long)Pays.WheelStop(symbol, cells);
            seat.WheelWin += win;
            player.Give(Goods.Gold, (uint)win);
        }

        var isOver = seat.WheelRounds == 0;
        var isGreatWin = seat.WheelWin >= (long)GreatWin * NineLine.Count * seat.Bet;
        if (isOver && isGreatWin)
            AnnounceWin(player, seat.WheelWin, seat.Bet, Trov_Award.Varnok);
        m_Answers.Send(
            player,
            CMD_LC_TrovStartVarnok,
            new LC_Trov_Cmd_Varnok
            {
                GameCount = playedRound,
                TypeImgID = cells,
                StopPosition = stop,
                AddScore = seat.WheelWin,
            }
        );
    }

    /// <summary>Draws where the light stops, the symbol there, and the cells in the middle.</summary>
    private (int Stop, Trov_CardType Symbol, byte[] Cells) DrawStop(NineSeat seat)
    {
        while (true)
        {
            var stop = Chance.Next(Table.Trov_BonusGamex.Count);
            var symbol = (Trov_CardType)Table.Trov_BonusGamex[(byte)stop].CardID;
            var cells = DrawMiddleCells();
            if (!IsLucky || IsLuckyStop(seat, symbol, cells))
                return (stop, symbol, cells);
        }
    }

    /// <summary>Draws the cells in the middle of the bonus wheel from all symbols but the wild.</summary>
    private byte[] DrawMiddleCells()
    {
        // The wild symbol comes before these, and the wheel's exit after them.
        const int firstSymbol = (int)Trov_CardType.HeroHall;
        const int symbolsEnd = (int)Trov_CardType.Exit;
        var cells = new byte[MiddleCells];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = (byte)Chance.Next(firstSymbol, symbolsEnd);
        return cells;
    }

    /// <summary>
    /// While a test makes players lucky, the wheel only stops where this is true: first at a win, then at the exit.
    /// </summary>
    private bool IsLuckyStop(NineSeat seat, Trov_CardType symbol, byte[] cells)
    {
        var hasWon = seat.WheelWin > 0;
        if (hasWon)
            return symbol == Trov_CardType.Exit;
        return Pays.WheelStop(symbol, cells) != 0;
    }
}
