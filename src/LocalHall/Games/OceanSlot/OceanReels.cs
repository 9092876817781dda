using Dorvane.Client.Games.OceanSlot;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>The hall's side of the ocean slot: draws the spins, pays their wins and keeps the jackpot.</summary>
internal sealed partial class OceanReels : Feature
{
    private const byte Game = 206;
    private const byte Yes = 1;
    private const byte No = 0;

    /// <summary>In a guess, what the player leaves open: the colour or the suit.</summary>
    private const byte Any = byte.MaxValue;

    /// <summary>Kinds of win, in announcements and in the ranking.</summary>
    private const ushort JackpotNews = 0;
    private const ushort BigNews = 1;
    private const ushort ShellNews = 2;

    /// <summary>How often a player can double one win.</summary>
    private const int DoubleUps = 5;
    private const int SuitCount = 4;

    /// <summary>
    /// Wins of a spin and of a shell are announced if they are at least these many times the bet on a line.
    /// </summary>
    private const int GreatWin = 500;
    private const int GreatShells = 50;

    private readonly Lazy<OceanPays> m_Pays;
    private readonly LastAnswers m_Answers;

    public OceanReels(Hall hall)
        : base(hall)
    {
        m_Pays = new(ReadPays);
        m_Answers = new(hall);
        hall.Entering += OnEntering;
        OnPlayer<CM_Pkt_PloomRoleJoinTable>(CMD_CL_PloomRoleJoinTable, (player, _) => Join(player));
        OnPlayer<CM_Pkt_PloomRoleLeaveTable>(CMD_CL_PloomRoleLeaveTable, (player, _) => Leave(player));
        OnPlayer<CM_Pkt_PloomSpin>(CMD_CL_PloomSpin, OnSpin);
        OnPlayer<CM_Pkt_PloomBiBei>(CMD_CL_PloomBiBei, DoubleUp);
        OnPlayer<CM_Pkt_PloomSmallGame>(CMD_CL_PloomSmallGame, OpenShell);
        OnPlayer<CM_Pkt_PloomMultiple>(CMD_CL_PloomMultiple, OnPlayCard);
        OnFile("xml/rankploom_", _ => Ranks.Write());
    }

    private OceanPays Pays => m_Pays.Value;

    private Random Chance => Hall.Chance;

    private OceanSwitches Switches => Hall.Get<OceanSwitches>();

    private bool IsLucky => Hall.Rooms.Switches.IsLucky;

    private OceanRanks Ranks
    {
        get
        {
            var ranks = State<OceanRanks>();
            ranks.Open(
                Hall,
                Hall.Config.m_PloomConfig.Ploom_EveryLineBetMap.Values,
                Five(OceanSymbol.lanyu),
                Five(OceanSymbol.haitun),
                Five(OceanSymbol.WILD)
            );
            return ranks;

            uint Five(OceanSymbol symbol) => Pays.Of(symbol, OceanLine.Columns);
        }
    }

    /// <summary>Returns the jackpot. If it holds too little, as after a win, fills it up to the least first.</summary>
    private OceanPool FillPool()
    {
        var pool = State<OceanPool>();
        pool.Thousandths = Math.Max(pool.Thousandths, Pays.LeastPool * 1000L);
        return pool;
    }

    private OceanPays ReadPays()
    {
        var odds = GameTables.ReadSection(Hall.Assets, "HallOdds");
        return new(odds);
    }

    /// <summary>
    /// Sends a returning player his multiplier: the message that his card is used up may have been lost with the
    /// connection.
    /// </summary>
    private static void OnEntering(Player player)
    {
        var hasPlayedHere = player.Has<OceanSeat>();
        if (hasPlayedHere)
            SendMultiplier(player, isGranted: true);
    }

    private void OnPlayCard(Player player, CM_Pkt_PloomMultiple cmd)
    {
        if (Switches.IsSilent)
            return;
        var isPlayed = TryPlayCard(player, cmd.iMultiple);
        SendMultiplier(player, isGranted: isPlayed);
    }

    private void Join(Player player)
    {
        // The client counts free spins from 0 when it joins, so the hall drops old ones.
        Leave(player);
        ReturnCards(player);
        var hasGold = player.Balances.Gold >= Hall.Config.m_PloomConfig.JoinRoomNum;
        player.Send(
            CMD_LC_PloomRoleJoinTable,
            new MC_Pkt_PloomRoleJoinTable
            {
                dwUserID = player.ID,
                byResult = hasGold ? Yes : No,
                iPool = FillPool().Gold,
            }
        );
        SendMultiplier(player, isGranted: true);
    }

    private void Leave(Player player)
    {
        player.State<OceanSeat>().FreeSpins = 0;
        m_Answers.Forget(player);
    }

    /// <summary>Returns cards that older halls took out of the bag, see <see cref="OceanSeat.Cards"/>.</summary>
    private static void ReturnCards(Player player)
    {
        var seat = player.State<OceanSeat>();
        foreach (var (multiple, spins) in seat.Cards)
        {
            seat.SpinsLeft[multiple] = spins;
            player.Give(OceanCards.ItemOf(multiple), 1);
        }
        seat.Cards.Clear();
    }

    private void OnSpin(Player player, CM_Pkt_PloomSpin cmd)
    {
        if (Switches.IsSilent)
            return;
        var multiple = player.State<OceanSeat>().Multiple;
        var result = Spin(player, cmd);
        m_Answers.Send(player, CMD_LC_PloomSpin, result);
        if (player.State<OceanSeat>().Multiple == multiple)
            return;
        // The multiplier has changed because this was the card's last spin: the card leaves the bag.
        player.Take(OceanCards.ItemOf(multiple), 1);
        SendMultiplier(player, isGranted: true);
    }

    private MC_Pkt_PloomSpin Spin(Player player, CM_Pkt_PloomSpin cmd)
    {
        var seat = player.State<OceanSeat>();
        var pool = FillPool();
        var isFree = seat.FreeSpins > 0;
        var bet = isFree ? seat.FreeBet : cmd.iBetGoldEachLine;
        var stake = (uint)(bet * OceanLine.Count);
        var isAllowed = !Switches.RefusesAll && cmd.byLineNum == OceanLine.Count && IsBet(bet);
        if (!isAllowed)
            return Refuse(player, pool);
        if (!TryPay(player, seat, pool, stake))
            return Refuse(player, pool);

        var cells = DrawCells(seat);
        var lines = OceanLine.Read(cells);
        // Multiplier cards only work up to this bet.
        var doCardsWork = bet <= Hall.Config.m_PloomConfig.MulToolsBet;
        var multiple = seat.UseCard(doCardsWork);
        var win = WinOf(lines, bet, multiple);
        var jackpot = 0;
        // Win and jackpot together must fit into an int.
        if (lines.Any(static line => line.IsJackpot))
            jackpot = TakeJackpot(pool, bet, most: int.MaxValue - win);
        var freeSpins = FreeSpins(cells);
        var shellGames = lines.Count(static line => line.IsShells);
        seat.OpenBonus(bet, freeSpins, shellGames, stake: win + jackpot, DoubleUps);
        PayWin(player, win, jackpot, bet);
        // The jackpot may have been won.
        FillPool();
        return new()
        {
            dwUserID = player.ID,
            byResult = Yes,
            byGrid = [.. OceanLine.TurnOver(cells).Select(static cell => (byte)cell)],
            iBonusNormal = win,
            iBonusLarge = jackpot,
            iFreeSpin = freeSpins,
            iSmallGame = shellGames,
            dwGlobelSum = player.Balances.Gold,
            iBetTotal = isFree ? 0 : (int)stake,
            iPool = pool.Gold,
        };
    }

    /// <summary>Uses a free spin or, if there is none, takes the stake, part of which goes into the jackpot.</summary>
    private bool TryPay(Player player, OceanSeat seat, OceanPool pool, uint stake)
    {
        if (seat.FreeSpins > 0)
        {
            seat.FreeSpins--;
            return true;
        }
        if (!player.Take(Goods.Gold, stake))
            return false;
        pool.Thousandths += stake * Pays.PoolShare;
        return true;
    }

    private static MC_Pkt_PloomSpin Refuse(Player player, OceanPool pool) =>
        new()
        {
            dwUserID = player.ID,
            byResult = No,
            byGrid = new byte[OceanLine.Cells],
            dwGlobelSum = player.Balances.Gold,
            iPool = pool.Gold,
        };

    private bool IsBet(int bet) => Hall.Config.m_PloomConfig.Ploom_EveryLineBetMap.ContainsValue((uint)bet);

    /// <summary>What the lines win, times the multiplier of the card in play.</summary>
    private int WinOf(IEnumerable<OceanLine> lines, int bet, int multiple)
    {
        var paid = lines.Sum(line => (long)Pays.Of(line) * bet);
        return (int)Math.Min(int.MaxValue, paid * multiple);
    }

    private int TakeJackpot(OceanPool pool, int bet, int most)
    {
        var jackpot = (int)Math.Min(Hall.Config.m_PloomConfig.JackpotOf(pool.Gold, bet), most);
        pool.Thousandths -= jackpot * 1000L;
        return jackpot;
    }

    /// <summary>Pays what a spin has won, and announces a great win.</summary>
    private void PayWin(Player player, int win, int jackpot, int bet)
    {
        player.Give(Goods.Gold, (uint)(win + jackpot));
        if (jackpot > 0)
            AnnounceWin(player, win + jackpot, bet, JackpotNews, jackpot);
        else if (win >= GreatWin * bet)
            AnnounceWin(player, win, bet, BigNews);
    }

    /// <summary>Sends a player the multiplier of the card in play.</summary>
    /// <param name="isGranted">False if he asked for a card that he may not use.</param>
    private static void SendMultiplier(Player player, bool isGranted)
    {
        var reply = new MC_Pkt_PloomMultiple
        {
            dwUserID = player.ID,
            byResult = isGranted ? Yes : No,
            iMultiple = player.State<OceanSeat>().Multiple,
        };
        player.Send(CMD_LC_PloomMultiple, reply);
    }

    /// <summary>
    /// Puts the card with this multiplier in play, or none if it is 1. The card stays in the player's bag until its
    /// last spin is used. False if the player may not use it.
    /// </summary>
    private bool TryPlayCard(Player player, int multiple)
    {
        var seat = player.State<OceanSeat>();
        if (multiple != 1 && !seat.SpinsLeft.ContainsKey(multiple))
        {
            var card = OceanCards.ItemOf(multiple);
            var hasCard = card != 0 && player.Count(card) > 0;
            if (!hasCard || player.Role.VipLevel < Hall.Config.m_PloomConfig.MulToolsLevel)
                return false;
            seat.SpinsLeft[multiple] = Hall.Config.m_ItemInfo.m_ItemMap[card].ItemParam;
        }
        seat.Multiple = multiple;
        return true;
    }

    private OceanSymbol[] DrawCells(OceanSeat seat)
    {
        if (Switches.Cells is { } wanted)
            return wanted;
        if (!IsLucky)
            return DrawCells();

        seat.Spins++;
        var wantedShellGames = seat.Spins % 2 == 0 ? 1 : 0;
        while (true)
        {
            var cells = DrawCells();
            var lines = OceanLine.Read(cells);
            var isWin = lines.Any(static line => line.IsWin);
            var shellGames = lines.Count(static line => line.IsShells);
            // As long as free spins are left, the client asks the player before it lets him leave.
            var hasFreeSpins = FreeSpins(cells) > 0;
            if (isWin && shellGames == wantedShellGames && !hasFreeSpins)
                return cells;
        }
    }

    private int FreeSpins(OceanSymbol[] cells)
    {
        var scatters = cells.Count(static cell => cell == OceanSymbol.SCATTER);
        return Pays.FreeSpins(scatters);
    }

    private OceanSymbol[] DrawCells()
    {
        var cells = new OceanSymbol[OceanLine.Cells];
        for (var i = 0; i < cells.Length; i++)
        {
            // The symbols are numbered from 1.
            var index = Odds.Draw(Pays.Weights, Chance);
            cells[i] = (OceanSymbol)(index + 1);
        }
        return cells;
    }

    /// <summary>Announces a win to all players who are online, and adds it to the ranking.</summary>
    /// <param name="jackpot">The part of the win that came from the jackpot; 0 if none did. If there is one, only this
    /// part is announced, without what the lines paid.</param>
    private void AnnounceWin(Player player, int win, int bet, ushort kind, int jackpot = 0)
    {
        var announced = jackpot > 0 ? jackpot : win;
        Hall.Get<Wins>().Tell(player.Role.NickName, Game, announced, kind);
        var entry = new SlotWin(player.Role.NickName, player.ID, bet, Gold: win, kind, Hall.Now);
        Ranks.Add(entry);
    }
}
