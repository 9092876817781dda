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
    private static readonly int[] m_Handfuls = [1, 2, 5, 7, 10];

    /// <summary>Where the table fee is shown, in the window's coordinates.</summary>
    private static readonly Vector2 m_FeePlace = new(-400, -216);

    // For each chip, the least gold with which it is the default one.
    private static readonly uint[] m_UsualFrom = [5000, 50_000, 500_000, 2_500_000, 5_000_000];

    /// <summary>The player has been shown the table fee in this round.</summary>
    private bool m_IsFeeTold;

    /// <summary>Number of bets that the hall hasn't answered yet.</summary>
    private int m_Unanswered;

    /// <summary>Selects the chip that the player used last, or else one that suits his gold.</summary>
    private void ChooseUsualChip()
    {
        var chip = LastChip;
        if (chip < 0)
            chip = Array.FindLastIndex(m_UsualFrom, least => Me.GetGlobel() >= least);
        if (chip >= 0)
            m_Chips.Choose(chip);
    }

    private void AllowChips()
    {
        var ownBets = (ulong)Table.GetRoleAddAllGlobelSum();
        m_Chips.Allow(MayBet);

        bool MayBet(uint chip)
        {
            if (!m_Betting.IsRunning || chip > Me.GetGlobel() || ownBets + chip > Table.Config.MaxAddGlobel)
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
            m_Unanswered++;
        else
            m_Press.End();
    }

    /// <summary>
    /// Bets again while the player keeps an area pressed, but only once the hall has answered the last bet. Otherwise
    /// he would bet on while the connection hangs, without seeing how much.
    /// </summary>
    private void BetAgain(int area)
    {
        if (m_Unanswered == 0)
            Bet(area);
    }

    private void OnBet(tagBankerAddGlobel bet)
    {
        m_Unanswered = Math.Max(0, m_Unanswered - 1);
        if (!bet.Result)
            return;
        if (!m_IsFeeTold && Table.Config.TableFee > 0)
            m_Gains.Show(-(long)Table.Config.TableFee, m_FeePlace);
        m_IsFeeTold = true;
        m_Shown[bet.Index] += bet.AddGlobel;
        m_Areas[bet.Index].ShowBets(m_Shown[bet.Index], OwnBets[bet.Index]);
        var chip = Math.Max(0, Array.FindLastIndex(ChipRow.Values, value => value <= bet.AddGlobel));
        m_Streams.Begin(bet.Index, m_OwnHead, m_Handfuls[chip], look: chip);
        Play(OrdianryMusic.m_Brolla15);
        AllowChips();
    }

    /// <summary>
    /// Throws chips for the bet of another player on a VIP seat, and remembers on which areas he has bet.
    /// </summary>
    private void OnSeatBet(tagBankerVipGetGlobel bet)
    {
        var user = Table.TableVipSeatInfo[bet.VipSeat].dwUserID;
        if (user == Me.GetUserID())
            return;
        m_Streams.Begin(bet.Index, m_SeatPlaces[bet.VipSeat], ChipsOfOthers);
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
            var before = m_Shown[area];
            var now = Table.GlobelNum[area];
            m_Shown[area] = now;
            m_Areas[area].ShowBets(now, OwnBets[area]);
            if (now <= before)
                continue;
            if (isThrown)
                m_Streams.Begin(area, m_Crowd, ChipsOfOthers);
            else
                for (var chip = PileOf(now - before); chip > 0; chip--)
                    m_Pile.Lay(area, chip % 4);
        }
    }

    /// <summary>Number of chips that stand for a sum of bets when they are put on the table without a flight.</summary>
    public static int PileOf(ulong sum)
    {
        var chip = sum switch
        {
            <= 1000 => 0,
            <= 5000 => 1,
            <= 10_000 => 2,
            <= 100_000 => 3,
            _ => 4,
        };
        return m_Handfuls[chip];
    }
}
