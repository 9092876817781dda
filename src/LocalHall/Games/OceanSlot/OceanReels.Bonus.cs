using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>The bonus games: the card game, in which a player can double his win, and the shells.</summary>
internal sealed partial class OceanReels
{
    /// <summary>
    /// Stakes gold of the last win on a card's colour or suit. There is no reply if the guess is invalid or the stake
    /// isn't allowed.
    /// </summary>
    private void DoubleUp(Player player, CM_Pkt_PloomBiBei cmd)
    {
        var seat = player.State<OceanSeat>();
        var isColour = cmd is { byColor: < 2, byFlower: Any };
        var isSuit = cmd is { byColor: Any, byFlower: < SuitCount };
        var isStakeAllowed = cmd.iBetGold > 0 && cmd.iBetGold <= seat.Stake && seat.DoubleUps != 0;
        if (Switches.IsSilent || !(isColour || isSuit) || !isStakeAllowed)
            return;
        if (!player.Take(Goods.Gold, (uint)cmd.iBetGold))
            return;

        // The factor by which a win multiplies the stake, and the chance to win, in thousandths.
        var (factor, chance) = isColour ? Pays.Colour : Pays.Suit;
        var isWon = DrawGuess(chance);
        var drawnSuit = DrawSuit(cmd, isWon);
        var win = 0;
        if (isWon)
            win = (int)Math.Min((long)cmd.iBetGold * factor, int.MaxValue);
        seat.Stake = win;
        // The player can't go on if this win, multiplied by the same factor once more, would be too large for an int.
        var mayGoOn = isWon && win < int.MaxValue / factor;
        seat.DoubleUps = mayGoOn ? seat.DoubleUps - 1 : 0;
        player.Give(Goods.Gold, (uint)win);
        m_Answers.Send(
            player,
            CMD_LC_PloomBiBei,
            new MC_Pkt_PloomBiBei
            {
                dwUserID = player.ID,
                byResult = Yes,
                byColor = cmd.byColor,
                byFlower = cmd.byFlower,
                byResultColor = (byte)(drawnSuit / 2),
                byResultFlower = (byte)drawnSuit,
                iBetGold = cmd.iBetGold,
                iBiBeiNum = seat.DoubleUps,
                iBonus = win,
            }
        );
    }

    /// <summary>Draws the suit of a card that makes a player's guess right or wrong, as already decided.</summary>
    private int DrawSuit(CM_Pkt_PloomBiBei guess, bool isRight)
    {
        int[] suits = [.. Enumerable.Range(0, SuitCount).Where(suit => IsGuessed(suit) == isRight)];
        return suits[Chance.Next(suits.Length)];

        bool IsGuessed(int suit)
        {
            // Suits 0 and 1, hearts and diamonds, are red. No card has Any, which stands for what the player left open.
            var colour = suit / 2;
            return colour == guess.byColor || suit == guess.byFlower;
        }
    }

    /// <summary>Draws whether a player's guess is right, unless a test has decided it.</summary>
    /// <param name="chance">In thousandths.</param>
    private bool DrawGuess(int chance)
    {
        if (Switches.Guesses is { } wanted)
            return wanted;
        if (IsLucky)
            return true;
        return Chance.Next(1000) < chance;
    }

    /// <summary>
    /// Opens a shell in the current row. It holds a multiple of the bet on a line, or 0 if it is empty.
    /// </summary>
    private void OpenShell(Player player, CM_Pkt_PloomSmallGame cmd)
    {
        var seat = player.State<OceanSeat>();
        if (Switches.IsSilent || seat.ShellGames == 0)
            return;

        byte[] row = [.. Pays.ShellRows[seat.ShellRow]];
        if (cmd.byCellSel >= row.Length)
            return;
        var found = DrawShell(row, cmd.byCellSel);
        var win = found * seat.Bet;
        seat.ShellWin += win;
        // From now on the player may double what the shells have paid, and no longer what the lines paid.
        seat.Stake = seat.ShellWin;
        seat.ShellRow++;
        // An empty shell ends the game, and so does the last row.
        if (found == 0 || seat.ShellRow == Pays.ShellRows.Count)
        {
            seat.ShellGames--;
            seat.ShellRow = 0;
        }
        player.Give(Goods.Gold, (uint)win);
        if (win >= GreatShells * seat.Bet)
            AnnounceWin(player, win, seat.Bet, ShellNews);
        m_Answers.Send(
            player,
            CMD_LC_PloomSmallGame,
            new MC_Pkt_PloomSmallGame
            {
                dwUserID = player.ID,
                byCellSel = cmd.byCellSel,
                byCell = row,
                iBonusMultiple = found,
                iBonus = win,
            }
        );
    }

    /// <summary>
    /// Shuffles a row of shells, and returns what is in the chosen one. A lucky player never finds it empty.
    /// </summary>
    private byte DrawShell(byte[] row, int chosen)
    {
        while (true)
        {
            Chance.Shuffle(row);
            var found = row[chosen];
            if (found > 0 || !IsLucky)
                return found;
        }
    }
}
