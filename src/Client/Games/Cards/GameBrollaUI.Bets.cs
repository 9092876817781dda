using System.Numerics;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Games.Cards;

/// <summary>The bets: those that the player places, and the chips that show everybody's.</summary>
public sealed partial class GameBrollaUI
{
    /// <summary>Number of chips that fly to the table for bets of other players, whatever their sum.</summary>
    private const int ChipsOfOthers = 10;

    /// <summary>Number of chips that fly to the table for a bet with each of the chip values.</summary>
    private static readonly int[] m_ChipsPerBet = [1, 2, 5, 7, 10];

    /// <summary>Where the table fee is shown, in the window's coordinates.</summary>
    private static readonly Vector2 m_FeePlace = new(-400, -216);

    // For each chip, the least gold of a player who gets it selected at first.
    private static readonly uint[] m_GoldForChip = [5000, 50_000, 500_000, 2_500_000, 5_000_000];

    /// <summary>The player has been shown the table fee in this round.</summary>
    private bool m_IsFeeShown;

    /// <summary>Number of bets that the hall hasn't answered yet.</summary>
    private int m_UnansweredBets;

    /// <summary>Selects the chip that the player used last, or else one that suits his gold.</summary>
    private void ChooseUsualChip()
    {
        var chip = LastChip;
        var hasChosen = chip >= 0;
        if (!hasChosen)
            chip = Array.FindLastIndex(m_GoldForChip, least => Me.GetGlobel() >= least);
        if (chip >= 0)
            m_Chips.Choose(chip);
    }

    private void AllowChips()
    {
        var ownBets = (ulong)Table.GetRoleAddAllGlobelSum();
        m_Chips.Allow(MayBet);

        bool MayBet(uint chip)
        {
            if (!m_Betting.IsRunning)
                return false;
            if (chip > Me.GetGlobel() || ownBets + chip > Table.Config.MaxAddGlobel)
                return false;
            return Table.CanPay(chip) && Table.CanBankerPay(chip);
        }
    }

    private void Bet(int area)
    {
        var isSent = false;
        if (m_Betting.IsRunning)
            isSent = Table.OnAddGlobel(m_Chips.Value, (byte)area);
        if (isSent)
            m_UnansweredBets++;
        else
            m_Press.End();
    }

    /// <summary>
    /// Bets again while the player keeps an area pressed, but only once the hall has answered the last bet. Otherwise
    /// he would bet on while the connection hangs, without seeing how much.
    /// </summary>
    private void BetAgain(int area)
    {
        if (m_UnansweredBets == 0)
            Bet(area);
    }

    /// <summary>Index of the largest chip that isn't worth more than a bet; 0 if all are.</summary>
    private static int LargestChipIn(uint bet)
    {
        var chip = Array.FindLastIndex(ChipRow.Values, value => value <= bet);
        return Math.Max(0, chip);
    }

    private void OnBet(tagBankerAddGlobel bet)
    {
        m_UnansweredBets = Math.Max(0, m_UnansweredBets - 1);
        if (!bet.Result)
            return;
        // The table fee is due with the first bet of a round.
        if (!m_IsFeeShown && Table.Config.TableFee > 0)
            m_Gains.Show(-(long)Table.Config.TableFee, m_FeePlace);
        m_IsFeeShown = true;
        m_ShownTotals[bet.Index] += bet.AddGlobel;
        m_Areas[bet.Index].ShowBets(m_ShownTotals[bet.Index], OwnBets[bet.Index]);
        var largestChip = LargestChipIn(bet.AddGlobel);
        m_Streams.Begin(bet.Index, m_OwnHead, m_ChipsPerBet[largestChip], look: largestChip);
        PlaySound(OrdianryMusic.m_Brolla15);
        AllowChips();
    }

    /// <summary>
    /// Throws chips for the bet of another player on a VIP seat, and remembers on which areas he has bet.
    /// </summary>
    private void OnSeatBet(tagBankerVipGetGlobel bet)
    {
        var user = Table.TableVipSeatInfo[bet.VipSeat].dwUserID;
        // OnBet has already thrown the chips of the player's own bets.
        if (user == Me.GetUserID())
            return;
        m_Streams.Begin(bet.Index, m_SeatPlaces[bet.VipSeat], ChipsOfOthers);
        // One bit for each area. Those of a player who had the seat before are forgotten.
        var before = m_SeatBets[bet.VipSeat];
        var areas = before.User == user ? before.Areas : 0;
        m_SeatBets[bet.VipSeat] = (user, areas | (1 << bet.Index));
    }

    /// <summary>
    /// Shows the total bets of all areas, and adds chips where a total has grown since it was last shown.
    /// <see cref="OnBet"/> has already added those of the player's new bets.
    /// </summary>
    /// <param name="isThrown">Whether the added chips fly to the table; else they lie there at once.</param>
    private void ShowTotals(bool isThrown)
    {
        for (var area = 0; area < Areas; area++)
        {
            var before = m_ShownTotals[area];
            var now = Table.GlobelNum[area];
            m_ShownTotals[area] = now;
            m_Areas[area].ShowBets(now, OwnBets[area]);
            if (now <= before)
                continue;
            if (isThrown)
                m_Streams.Begin(area, m_Crowd, ChipsOfOthers);
            else
                for (var chip = PileOf(now - before); chip > 0; chip--)
                {
                    // A mixture of the first four pictures.
                    var look = chip % 4;
                    m_Pile.Lay(area, look);
                }
        }
    }

    /// <summary>Number of chips that stand for a sum of bets when they are put on the table without a flight.</summary>
    public static int PileOf(ulong sum)
    {
        // As many as for a bet with the chip of this index: the larger the sum, the more.
        var chip = sum switch
        {
            <= 1000 => 0,
            <= 5000 => 1,
            <= 10_000 => 2,
            <= 100_000 => 3,
            _ => 4,
        };
        return m_ChipsPerBet[chip];
    }
}
