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

    private int Won => Rules.CarValueVec[m_Place].TypeID;

    protected override int Draw(int? wanted)
    {
        var won = wanted ?? DrawCar();
        m_Place = (byte)AnyIndex(Rules.CarValueVec, place => place.TypeID == won);
        return won;
    }

    private int DrawCar()
    {
        var weights = Rules.CarTypeMap.Values.Select(static car => car.RateF);
        var index = Odds.Draw(weights, Chance);
        return Rules.CarTypeMap.GetAt(index).Key;
    }

    protected override long PaymentFor(uint[] bets) => (long)bets[Won] * Rules.CarTypeMap[(byte)Won].RateValue;

    protected override UInt128 Risk(ulong[] totals) =>
        totals.Zip(Rates, static (total, rate) => (UInt128)total * rate).Max();

    protected override uint Appeal(int area) => Rules.CarTypeMap[(byte)area].RateF;

    protected override BankerJoinReply TellTable() =>
        new LC_Cmd_CarRoleJoinTable
        {
            TableBetAreaGlobel = Totals,
            TableBankerInfo = BankerInfo,
            TableBankerUseGameSum = Games,
            TableWriteBankerList = QueueInfo,
            VipSeatList = SeatInfo,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            TableResultIndex = m_Place,
        };

    protected override NetCmdBase TellBegin() => new LC_Cmd_CarTableJoinBegin { TableAreaDataRate = Rates };

    protected override NetCmdBase TellTotals() => new LC_Cmd_CarTableUpdate { TableBetAreaGlobel = Totals };

    protected override NetCmdBase TellEnd(BankerGuest<CarRoleInfo> guest) =>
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
