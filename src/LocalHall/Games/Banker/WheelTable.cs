using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>The animal wheel. Each area to bet on is an animal in one colour.</summary>
internal sealed class WheelTable : BankerTable<DialRoleInfo>
{
    /// <summary>
    /// The number of animals in each colour. Areas are numbered colour by colour: first all animals in red, then all in
    /// yellow, then all in green.
    /// </summary>
    private const int Animals = 4;

    /// <summary>For each coloured light around the wheel, the first area of its colour.</summary>
    private byte[] m_FirstAreaOfLight = [];

    /// <summary>What each area pays for one gold.</summary>
    private byte[] m_Rates = [];
    private int m_WinningArea;

    /// <summary>
    /// Where the wheel stops, as commands contain it: the position of the light in the high byte, that of the animal in
    /// the low one.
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
        Chance.Shuffle(m_FirstAreaOfLight);
    }

    private void ReadOdds()
    {
        var odds = GameTables.ReadSection(Hall.Assets, "HallOdds").Child("Dial");
        m_Rates = [.. odds.Elements("Area").Select(static area => area.U8("Rate"))];
        m_FirstAreaOfLight =
        [
            .. FirstAreaForEachLight("Red", colour: 0),
            .. FirstAreaForEachLight("Yellow", colour: 1),
            .. FirstAreaForEachLight("Green", colour: 2),
        ];

        IEnumerable<byte> FirstAreaForEachLight(string name, int colour)
        {
            var firstArea = (byte)(colour * Animals);
            var lightCount = odds.U8(name);
            return Enumerable.Repeat(firstArea, lightCount);
        }
    }

    protected override int Draw(int? wanted)
    {
        m_WinningArea = wanted ?? DrawArea();
        // Several lights have the winning colour, and several positions the winning animal: picks one of each.
        var winningColour = ColourOf(m_WinningArea);
        var winningAnimal = AnimalOf(m_WinningArea);
        var lightPosition = AnyIndex(m_FirstAreaOfLight, firstArea => ColourOf(firstArea) == winningColour);
        var animalPosition = AnyIndex(Rules.DialAreaData, animal => animal == winningAnimal);
        m_Result = (ushort)((lightPosition << 8) | animalPosition);
        return m_WinningArea;
    }

    private int DrawArea() => Odds.Draw(m_Rates.Select(WeightOf), Chance);

    private static int ColourOf(int area) => area / Animals;

    private static int AnimalOf(int area) => area % Animals;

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
            TableAreaData = m_FirstAreaOfLight,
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
        new LC_Cmd_DialTableJoinBegin { TableAreaData = m_FirstAreaOfLight, TableAreaDataRate = m_Rates };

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
