using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games.Gems;

/// <summary>The day's best gem groups, rounds and ball prizes, and the ranking file that clients download.</summary>
internal sealed class GemRanks
{
    public const byte Group = 0;
    public const byte Round = 1;
    public const byte Ball = 2;

    private const int MostWins = 20;
    private const int Bots = 8;
    private const int Seed = 202;

    /// <summary>Chance of a key in the bots' games. It is so high that a whole game takes few rounds.</summary>
    private const double BotKeyChance = 0.15;

    private const byte Lines = 5;

    public int Day { get; set; }

    public List<GemWin> Wins { get; set; } = [];

    public static uint AnyBet(tagQuibConfig config, Random chance)
    {
        // The bets are numbered from 1.
        var number = (byte)chance.Next(1, config.EveryLineBetMap.Count + 1);
        return config.EveryLineBetMap[number];
    }

    /// <summary>
    /// On a new day, starts the ranking with wins of bots. On the same day, only puts the bots' names into the hall's
    /// current language.
    /// </summary>
    public void Open(Hall hall)
    {
        if (Day == hall.Day && Wins.Count > 0)
        {
            Wins = Wins.ConvertAll(Translate);
            return;
        }

        Day = hall.Day;
        Wins = [];
        // The hall's other games use other seeds; otherwise all their rankings would show the same winners.
        var chance = new Random((Day * 1000) + Seed);
        var names = new HashSet<string>();
        while (names.Count < Bots)
        {
            var name = TableBots.AnyName(chance, hall.SpeaksEnglish);
            if (names.Add(name))
                AddWinsOfBot(name, hall, chance);
        }

        GemWin Translate(GemWin win) =>
            win with { Name = TableBots.RankedName(win.Player, win.Name, hall.SpeaksEnglish) };
    }

    public void Add(GemWin win)
    {
        var otherLists = Wins.Where(other => other.Type != win.Type);
        var list = Wins.Where(other => other.Type == win.Type).Append(win);
        var best = list.OrderByDescending(static other => other.Gold).Take(MostWins);
        Wins = [.. otherLists, .. best];
    }

    public byte[] Write()
    {
        var lists = new XElement("QuibRanks");
        foreach (var wins in Wins.GroupBy(static win => win.Type))
        {
            var list = new XElement("QuibRank", new XAttribute("TypeID", wins.Key), wins.Select(WriteWin));
            lists.Add(list);
        }
        return ListFile.Write(lists);
    }

    private static XElement WriteWin(GemWin win, int index) =>
        RankRow.Write(
            index,
            win.Player,
            win.Name,
            new XAttribute("Param", win.Gold),
            new XAttribute("GemKind", (int)win.Gem),
            new XAttribute("GemNum", win.Size),
            new XAttribute("Time", win.Time),
            new XAttribute("Bonus", win.Gold),
            new XAttribute("Multiple", Math.Round(win.Gold / (double)win.Bet, 2))
        );

    /// <summary>Plays a whole game for a bot, and adds its best group, its best round and its ball prize.</summary>
    private void AddWinsOfBot(string name, Hall hall, Random chance)
    {
        var config = hall.Config.m_QuibConfig;
        var game = new GemGame();
        var bet = AnyBet(config, chance);
        var time = hall.Now - chance.Next(600, 7200);
        var draws = PlayGame(config, chance, game, bet);
        if (draws.Count == 0)
            return;

        // Each round has a best group; the best of these counts.
        var withBestGroup = draws.MaxBy(static draw => WinOfBestGroup(draw.Round))!;
        AddRound(Group, withBestGroup.Round, bet, WinOfBestGroup(withBestGroup.Round));
        var bestDraw = draws.MaxBy(static draw => draw.Won)!;
        AddRound(Round, bestDraw.Round, bet * Lines, bestDraw.Won);

        var target = chance.Next(1, config.DragLineDic.Count + 1);
        var prize = config.BallPrize(target, game.Held);
        var ballWin = new GemWin(
            Ball, name, Player: 0, DiamondType.GoldKey, Size: 0, Bet: game.Held, Gold: prize, time
        );
        Add(ballWin);

        static long WinOfBestGroup(QuibRound round) => round.WinOf(round.Best!);

        void AddRound(byte list, QuibRound round, uint paid, long gold)
        {
            var group = round.Best!;
            var size = group.m_Positionlist.Count;
            var win = new GemWin(list, name, Player: 0, group.m_BoxType, size, Bet: paid, gold, time);
            Add(win);
        }
    }

    /// <summary>Plays a game until all doors are open, and returns the rounds that won something.</summary>
    private static List<GemDraw> PlayGame(tagQuibConfig config, Random chance, GemGame game, uint bet)
    {
        var draws = new List<GemDraw>();
        while (!game.IsDone)
        {
            var draw = new GemDraw(config, chance, game, bet, Lines, BotKeyChance);
            game.Open(draw.Round.Keys);
            game.Held += draw.Won;
            if (draw.Round.Best is not null)
                draws.Add(draw);
        }
        return draws;
    }
}

internal sealed record GemWin(
    byte Type,
    string Name,
    uint Player,
    DiamondType Gem,
    int Size,
    long Bet,
    long Gold,
    long Time
);
