using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>The animal wheel. Each area to bet on is an animal in one colour.</summary>
internal sealed class WheelTable : BankerTable<DialRoleInfo>
{
    private const int Animals = 4;

    private byte[] m_Lights = [];
    private byte[] m_Rates = [];
    private int m_WinningArea;

    /// <summary>
    /// Where the light and the animal stop: the index in m_Lights in the high byte, that of the animal in the low one.
    /// </summary>
    private ushort m_Result;

    public WheelTable(Hall hall)
        : base(hall, BankerNumbers.Wheel, areas: 12) =>
        OnRepeat<CL_Cmd_DialRoleBetGlobelByLog>(
            CMD_CL_DialRoleBetGlobelByLog,
            CMD_LC_DialRoleBetGlobelByLog,
            static request => request.betGlobel,
            static (isTaken, bets) => new LC_Cmd_DialRoleBetGlobelByLog { Result = isTaken, betGlobel = bets }
        );

    protected override tagDialConfig Rules => Hall.Config.m_MiNiGameConfig.dialConfig;

    /// <summary>Shuffles the coloured lights around the wheel for each round.</summary>
    protected override void Prepare()
    {
        if (m_Rates.Length == 0)
            ReadOdds();
        Chance.Shuffle(m_Lights);
    }

    private void ReadOdds()
    {
        var odds = GameTables.ReadSection(Hall.Assets, "HallOdds").Child("Dial");
        m_Rates = [.. odds.Elements("Area").Select(static area => area.U8("Rate"))];
        m_Lights = [.. LightsOf("Red", colour: 0), .. LightsOf("Yellow", colour: 1), .. LightsOf("Green", colour: 2)];

        // A light is stored as the first area of its colour.
        IEnumerable<byte> LightsOf(string name, int colour) =>
            Enumerable.Repeat((byte)(colour * Animals), odds.U8(name));
    }

    protected override int Draw(int? wanted)
    {
        m_WinningArea = wanted ?? Odds.Draw(m_Rates.Select(WeightOf), Chance);
        var colour = m_WinningArea / Animals;
        var animal = m_WinningArea % Animals;
        var lightIndex = AnyIndex(m_Lights, light => light / Animals == colour);
        var animalIndex = AnyIndex(Rules.DialAreaData, other => other == animal);
        m_Result = (ushort)((lightIndex << 8) | animalIndex);
        return m_WinningArea;
    }

    protected override long PaymentFor(uint[] bets) => (long)bets[m_WinningArea] * m_Rates[m_WinningArea];

    protected override UInt128 MostPayment(ulong[] totals) =>
        totals.Zip(m_Rates, static (total, rate) => (UInt128)total * rate).Max();

    protected override uint WeightForBots(int area) => WeightOf(m_Rates[area]);

    /// <summary>How likely an area is drawn: the more it pays, the less often.</summary>
    private static uint WeightOf(byte rate) => 1_000_000u / rate;

    protected override BankerJoinReply JoinReply() =>
        new LC_Cmd_DialRoleJoinTable
        {
            TableBetAreaGlobel = Totals,
            TableAreaData = m_Lights,
            TableAreaDataRate = m_Rates,
            TableBankerInfo = BankerInfo,
            TableBankerUseGameSum = BankerRounds,
            TableWriteBankerList = QueueInfo,
            VipSeatList = SeatInfo,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            TableResultIndex = m_Result,
        };

    protected override NetCmdBase BeginCommand() =>
        new LC_Cmd_DialTableJoinBegin { TableAreaData = m_Lights, TableAreaDataRate = m_Rates };

    protected override NetCmdBase TotalsCommand() => new LC_Cmd_DialTableUpdate { TableBetAreaGlobel = Totals };

    protected override NetCmdBase EndCommand(BankerGuest<DialRoleInfo> guest) =>
        new LC_Cmd_DialTableJoinEnd
        {
            AddGlobelSum = guest.Gain,
            WinOrLost = guest.Payment - guest.BetSum,
            TableBetAreaGlobel = Totals,
            TableResultIndex = m_Result,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            BankerUserGlobelInfo = BankerGold<DialUserGlobelInfo>(),
            BankerListGlobelInfo = QueueGold<DialUserGlobelInfo>(),
            VipGlobelInfo = SeatGold<DialUserGlobelInfo>(),
        };
}
