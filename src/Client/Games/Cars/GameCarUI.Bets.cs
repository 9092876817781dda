using Dorvane.Client.Games.Banker;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Games.Cars;

/// <summary>The player's bets, and those of everybody.</summary>
public sealed partial class GameCarUI
{
    private static void PlayBet()
    {
        PlaySound(OrdianryMusic.Car_Bet);
        PlaySound(OrdianryMusic.Car_Cheer);
    }

    private void Bet(byte car)
    {
        if (IsBetting)
            Table.OnAddGlobel(m_Chips.Value, car);
    }

    private void OnBet(tagBankerAddGlobel bet)
    {
        if (!bet.Result)
            return;
        if (!m_IsFeeShown && Table.Config.TableFee > 0)
            ShowGain(-Table.Config.TableFee, FeeSeconds);
        m_IsFeeShown = true;
        ShowBets();
        AllowChips();
        PlayBet();
    }

    private void ShowBets()
    {
        for (var car = 0; car < m_Areas.Length; car++)
            m_Areas[car].ShowBets(Table.GlobelNum[car], OwnBets[car]);
    }

    /// <summary>
    /// Enables the chips that the player can afford, that keep his bets within the limit, and that the banker could pay
    /// out on at least one car, even at the highest rate.
    /// </summary>
    private void AllowChips()
    {
        // The player's new gold would give the race's result away.
        if (m_IsRaceShown)
            return;
        var highestRate = Table.Config.CarTypeMap.Values.Max(static car => car.RateValue);
        UInt128 allBets = 0;
        foreach (var bets in Table.GlobelNum)
            allBets += bets;
        var bankerGold = Table.TableBankerUserInfo.GlobelSum;
        m_Chips.Allow(MayBet, UsualChip);

        bool MayBet(uint chip)
        {
            if (chip > Me.GetGlobel() || OwnSum + chip > Table.Config.MaxAddGlobel)
                return false;
            return Table.IsSystemBanker || Table.GlobelNum.Any(bets => CanBankerPay(bets, chip));
        }

        bool CanBankerPay(ulong bets, uint chip)
        {
            var payment = ((UInt128)bets + chip) * highestRate;
            var betsOnOtherCars = allBets - bets;
            return payment < betsOnOtherCars + bankerGold;
        }
    }
}
