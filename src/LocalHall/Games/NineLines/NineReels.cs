using Dorvane.Client.Config;
using Dorvane.Client.Games;
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>
/// The hall's side of the nine-line slot: draws the spins and pays their wins, throws the dice and turns the bonus
/// wheel.
/// </summary>
internal sealed partial class NineReels : Feature
{
    private const byte Game = 204;
    private const byte NoGold = 2;

    /// <summary>Results of a spin.</summary>
    private const byte Lost = 0;
    private const byte LeadsToWheel = 1;
    private const byte Won = 2;

    /// <summary>What <see cref="NinePays.ScreenOf"/> returns for a screen that wins nothing as a whole.</summary>
    private const Trov_Award NoScreenAward = Trov_Award.Varnok;

    /// <summary>Marks an announcement of a win on the bonus wheel.</summary>
    private const byte FromWheel = 2;

    /// <summary>The cells in the middle of the bonus wheel.</summary>
    private const int MiddleCells = 4;

    private const int PageRows = FishDataInfo.Trov_RankInfoItemCount;

    /// <summary>
    /// Five-in-a-row wins and wins on the bonus wheel are announced if they are at least this many times the total bet.
    /// </summary>
    private const int GreatWin = 30;

    private readonly Lazy<NinePays> m_Pays;
    private readonly LastAnswers m_Answers;

    public NineReels(Hall hall)
        : base(hall)
    {
        m_Pays = new(ReadPays);
        m_Answers = new(hall);
        OnPlayer<CL_TrovRoleJoinTable>(CMD_CL_TrovRoleJoinTable, (player, _) => Join(player));
        OnPlayer<CL_TrovRoleLeaveTable>(CMD_CL_TrovRoleLeaveTable, (player, _) => Leave(player));
        OnPlayer<CL_Trov_Cmd_Line>(CMD_CL_TrovTypeScroll, OnSpin);
        OnPlayer<CL_Trov_BiBei_Start>(CMD_CL_TrovGetBiBeiResult, ThrowDice);
        OnPlayer<CL_Trov_Cmd_VarnokStart>(CMD_CL_TrovStartVarnok, TurnWheel);
        OnPlayer<Trov_Cmd_GetRankingList>(CMD_CL_Trov_GetRankingList, SendRanks);
    }

    private tagTrovConfig Table => Hall.Config.m_TrovConfig;

    private NinePays Pays => m_Pays.Value;

    private Random Chance => Hall.Chance;

    private NineSwitches Switches => Hall.Get<NineSwitches>();

    private bool IsLucky => Hall.Rooms.Switches.IsLucky;

    private NineRanks Ranks
    {
        get
        {
            var ranks = State<NineRanks>();
            ranks.Open(
                Hall,
                Table.Trov_EveryLineBetMap.Values,
                Five(Trov_CardType.Trov),
                Five(Trov_CardType.HeroHall),
                Five(Trov_CardType.HeroBanner)
            );
            return ranks;

            uint Five(Trov_CardType symbol) => Pays.Of(new NineRun(symbol, SlotLines.Columns));
        }
    }

    private NinePays ReadPays()
    {
        var odds = GameTables.ReadSection(Hall.Assets, "HallOdds");
        return new(odds);
    }

    private void Join(Player player)
    {
        // Drops what an earlier visit left.
        Leave(player);
        var hasGold = player.Balances.Gold >= Table.JoinRoomNum;
        player.Send(CMD_LC_TrovRoleJoinTable, new LC_TrovGameFeedback { Result = hasGold });
    }

    private void OnSpin(Player player, CL_Trov_Cmd_Line cmd)
    {
        if (Switches.IsSilent)
            return;
        var result = Spin(player, cmd);
        if (result is not null)
            m_Answers.Send(player, CMD_LC_TrovTypeScroll, result);
        else
            player.Send(CMD_LC_TrovTypeScrollFailed, new LC_Trov_Cmd_Line_Flaut { ErrorCode = NoGold });
    }

    private void Leave(Player player)
    {
        player.State<NineSeat>().WheelRounds = 0;
        m_Answers.Forget(player);
    }

    /// <summary>
    /// Takes the bet, draws a spin and pays its win. Null if the hall refuses the bet or the player can't pay it.
    /// </summary>
    private LC_Trov_Cmd_Line? Spin(Player player, CL_Trov_Cmd_Line cmd)
    {
        var bet = cmd.CellSocre;
        var isValid = cmd.LineRecord == NineLine.Count && Table.Trov_EveryLineBetMap.ContainsValue((uint)bet);
        if (Switches.RefusesAll || !isValid)
            return null;
        if (!player.Take(Goods.Gold, (uint)(bet * NineLine.Count)))
            return null;

        var seat = player.State<NineSeat>();
        var cells = DrawCells(seat);
        var lines = NineLine.Read(cells);
        var screenAward = NinePays.ScreenOf(cells);
        var isFullScreen = screenAward != NoScreenAward;
        var linePays = lines.Sum(line => (long)Pays.Of(line));
        // Pays.Of returns 0 for NoScreenAward.
        var screenPays = NineLine.Count * (long)Pays.Of(screenAward);
        var win = bet * (linePays + screenPays);
        var wheelRounds = lines.Sum(static line => line.WheelRounds);
        seat.OpenBonus(bet, wheelRounds, win);

        // The client shows the gold without the win until the reels have stopped.
        var goldBeforeWin = player.Balances.Gold;
        player.Give(Goods.Gold, (uint)win);
        if (isFullScreen)
            TellFullScreen(player, win, bet, screenAward, cells);
        else
            TellFives(player, win, bet, fives: lines.Count(static line => line.IsFive));

        var result = win > 0 ? Won : Lost;
        if (wheelRounds > 0)
            result = LeadsToWheel;
        return new()
        {
            UserScore = goldBeforeWin,
            WinScore = win,
            TypeImgID = Array.ConvertAll(cells, static cell => (byte)cell),
            IsQuanPan = isFullScreen,
            Result = result,
            VarnokGameCount = (byte)wheelRounds,
        };
    }

    /// <summary>Announces a screen that wins as a whole.</summary>
    private void TellFullScreen(Player player, long win, int bet, Trov_Award award, Trov_CardType[] cells)
    {
        // Trov, the wild symbol, stands for any other.
        var symbol = cells.FirstOrDefault(static cell => cell != Trov_CardType.Trov);
        AnnounceWin(player, win, bet, award, symbol);
    }

    /// <summary>Announces a great win with five in a row.</summary>
    /// <param name="fives">The number of lines with five in a row.</param>
    private void TellFives(Player player, long win, int bet, int fives)
    {
        if (fives == 0 || win < GreatWin * NineLine.Count * bet)
            return;
        // FiveInARow stands for one such line, and the numbers after it for more.
        var award = (Trov_Award)((int)Trov_Award.FiveInARow + fives - 1);
        AnnounceWin(player, win, bet, award);
    }

    private Trov_CardType[] DrawCells(NineSeat seat)
    {
        if (Switches.Cells is { } wanted)
            return wanted;
        if (!IsLucky)
            return DrawCells();

        seat.Spins++;
        var shallLeadToWheel = seat.Spins % 2 == 0;
        while (true)
        {
            var cells = DrawCells();
            var lines = NineLine.Read(cells);
            var isWin = lines.Any(static line => line.IsWin);
            var leadsToWheel = lines.Any(static line => line.WheelRounds > 0);
            if (isWin && leadsToWheel == shallLeadToWheel)
                return cells;
        }
    }

    private Trov_CardType[] DrawCells()
    {
        var cells = new Trov_CardType[NineLine.Cells];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = (Trov_CardType)Odds.Draw(Pays.Weights, Chance);
        return cells;
    }

    private void SendRanks(Player player, Trov_Cmd_GetRankingList cmd)
    {
        if (Switches.IsSilent)
            return;
        Trov_RankInfo[] rows = [.. Ranks.Wins.Select(Describe)];
        // Without rows, sends one empty page.
        var pages = rows.Chunk(PageRows).DefaultIfEmpty([]);
        foreach (var page in pages)
        {
            var items = new Trov_RankInfo[PageRows];
            for (var i = 0; i < items.Length; i++)
                items[i] = i < page.Length ? page[i] : new();
            player.Send(
                CMD_LC_Trov_GetRankingList,
                new tagTrovRankingListPage { MaxRowNumber = (ushort)rows.Length, Items = items }
            );
        }
    }

    private static Trov_RankInfo Describe(SlotWin win, int index) =>
        new()
        {
            SequenceNumber = (byte)(index + 1),
            szNickName = win.Name,
            SingleLineBet = win.Bet,
            AwardType = (byte)win.Kind,
            ImageType = win.Symbol,
            Rate = (int)(win.Gold / win.Bet),
            Bonus = win.Gold,
            TimeStamp = win.Time,
        };

    private void AnnounceWin(
        Player player,
        long win,
        int bet,
        Trov_Award award,
        Trov_CardType symbol = Trov_CardType.Trov
    )
    {
        var name = player.Role.NickName;
        var entry = new SlotWin(name, player.ID, bet, Gold: win, Kind: (ushort)award, Hall.Now, (byte)symbol);
        Ranks.Add(entry);
        // Varnok, the symbol that leads to the bonus wheel, is only announced for wins there.
        var isFromWheel = award == Trov_Award.Varnok;
        var game = Hall.SpeaksEnglish ? "Lucky Lines" : "九线传奇";
        var message = new LC_Trov_GetScoreMessage
        {
            bGameType = Game,
            szNickName = name.ToCharArray(),
            szGameName = game.ToCharArray(),
            iGetScore = win,
            GameStep = isFromWheel ? FromWheel : (byte)0,
            AwardType = (byte)award,
        };
        foreach (var listener in Hall.Entrance.Here)
            listener.Send(CMD_LC_Trov_GetScoreMessage, message);
    }
}
