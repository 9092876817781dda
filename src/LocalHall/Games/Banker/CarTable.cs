/*
 * Supplies the car race's rules to the base table, which runs the rounds and the payments. Draw
 * picks a car, then one of its fields on the track, and keeps only the field; payment and replies
 * derive from it, so they are valid only after a draw. A car's TypeID is also the index of its
 * betting area.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>The car race. Each area to bet on is a car, and each field of the track belongs to a car.</summary>
internal sealed class CarTable : BankerTable<CarRoleInfo>
{
    /// <summary>The field of the track where the race ends.</summary>
    private byte m_Place;

    public CarTable(Hall hall)
        : base(hall, BankerNumbers.Cars, areas: 8) =>
        OnRepeat<CL_Cmd_CarRoleBetGlobelByLog>(
            CMD_CL_CarRoleBetGlobelByLog,
            CMD_LC_CarRoleBetGlobelByLog,
            static request => request.betGlobel,
            static (isTaken, bets) => new LC_Cmd_CarRoleBetGlobelByLog { Result = isTaken, betGlobel = bets }
        );

    protected override tagCarConfig Rules => Hall.Config.m_MiNiGameConfig.carConfig;

    private byte[] Rates => [.. Rules.CarTypeMap.Values.Select(static car => car.RateValue)];

    private int WinningCar => Rules.CarValueVec[m_Place].TypeID;

    protected override int Draw(int? wanted)
    {
        var winningCar = wanted ?? DrawCar();
        // The field is random even if the car is given. Each car that can win needs at least one
        // field, otherwise AnyIndex throws.
        m_Place = (byte)AnyIndex(Rules.CarValueVec, field => field.TypeID == winningCar);
        return winningCar;
    }

    private int DrawCar()
    {
        // RateF is how likely a car wins, compared with the others.
        var weights = Rules.CarTypeMap.Values.Select(static car => car.RateF);
        var index = Odds.Draw(weights, Chance);
        // The weights are in the map's order, so the drawn index finds the same car here.
        return Rules.CarTypeMap.GetAt(index).Key;
    }

    protected override long PaymentFor(uint[] bets)
    {
        var rate = Rules.CarTypeMap[(byte)WinningCar].RateValue;
        // The rate includes the bet: 100 on the winner at rate 5 pays 500, and bets on other cars
        // pay nothing. The cast prevents overflow in uint.
        return (long)bets[WinningCar] * rate;
    }

    /// <summary>
    /// Only one car wins, so the worst case is the largest product, not the sum: 100 at rate 5 and
    /// 300 at rate 2 give 600. Zip pairs by position, so the map must list the cars in the order of
    /// the areas.
    /// </summary>
    protected override UInt128 MostPayment(ulong[] totals) =>
        totals.Zip(Rates, static (total, rate) => (UInt128)total * rate).Max();

    protected override uint WeightForBots(int area) => Rules.CarTypeMap[(byte)area].RateF;

    /// <summary>
    /// During betting, m_Place is still the previous result.
    /// </summary>
    protected override BankerJoinReply JoinReply() =>
        new LC_Cmd_CarRoleJoinTable
        {
            TableBetAreaGlobel = Totals,
            TableBankerInfo = BankerInfo,
            TableBankerUseGameSum = BankerRounds,
            TableWriteBankerList = QueueInfo,
            VipSeatList = SeatInfo,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            TableResultIndex = m_Place,
        };

    protected override NetCmdBase BeginCommand() => new LC_Cmd_CarTableJoinBegin { TableAreaDataRate = Rates };

    protected override NetCmdBase TotalsCommand() => new LC_Cmd_CarTableUpdate { TableBetAreaGlobel = Totals };

    protected override NetCmdBase EndCommand(BankerGuest<CarRoleInfo> guest) =>
        new LC_Cmd_CarTableJoinEnd
        {
            AddGlobelSum = guest.Gain,
            TableBetAreaGlobel = Totals,
            TableResultIndex = m_Place,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            BankerUserGlobelInfo = BankerGold<CarUserGlobelInfo>(),
            BankerListGlobelInfo = QueueGold<CarUserGlobelInfo>(),
            VipGlobelInfo = SeatGold<CarUserGlobelInfo>(),
        };
}
