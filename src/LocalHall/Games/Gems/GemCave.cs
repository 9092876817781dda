using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Gems;

/// <summary>
/// The hall's side of the gem game: draws the gems and holds what the player wins. When all doors are open, it drops
/// the ball that decides what percentage of the held gold is paid out; this may be more than 100.
/// </summary>
internal sealed class GemCave : Feature
{
    /// <summary>The game's number in announcements, and those of its two kinds of announcement.</summary>
    private const byte Game = 202;
    private const ushort SuperNews = 1;
    private const ushort BallNews = 2;

    private const int MostLines = 5;

    // Random numbers for the bots' rounds only: what a player wins never depends on them.
    private readonly Random m_BotChance;

    public GemCave(Hall hall)
        : base(hall)
    {
        m_BotChance = new((int)hall.Now);
        OnPlayer<CL_QuibRoleJoinTable>(CMD_CL_QuibRoleJoinTable, Join);
        OnPlayer<CL_Cmd_QuibRoleLeaveTable>(CMD_CL_QuibRoleLeaveTable, Leave);
        OnPlayer<CL_QuibRoleBetGlobel>(CMD_CL_QuibRoleBetGlobel, OnBet);
        // Sent by the client, despite its name.
        OnPlayer<CL_QuibRoleDragonBall>(CMD_LC_QuibRoleDragOnBall, (player, _) => OnDropBall(player));
        OnFile("xml/rankquib_", _ => Ranks.Write());
    }

    private tagQuibConfig Config => Hall.Config.m_QuibConfig;

    private Random Chance => Hall.Chance;

    private GemRanks Ranks
    {
        get
        {
            var ranks = State<GemRanks>();
            ranks.Open(Hall);
            return ranks;
        }
    }

    private GemTotal Total
    {
        get
        {
            var total = State<GemTotal>();
            total.AddBotWins(Hall.Now, PlayAsBot);
            return total;
        }
    }

    private void OnBet(Player player, CL_QuibRoleBetGlobel bet)
    {
        var answer = Play(player, bet);
        player.Send(CMD_LC_MG_QuibRoleGameInfo, answer);
    }

    private void OnDropBall(Player player)
    {
        var answer = DropBall(player);
        player.Send(CMD_LC_MG_QuibRoleGameInfo, answer);
    }

    /// <summary>Plays a round for a bot, and returns the gold that it wins.</summary>
    private long PlayAsBot()
    {
        var game = new GemGame { Stage = m_BotChance.Next(GemGame.Stages) };
        var bet = GemRanks.AnyBet(Config, m_BotChance);
        var draw = new GemDraw(Config, m_BotChance, game, bet, MostLines);
        return draw.Won;
    }

    /// <summary>
    /// Lets the player in if he has enough gold. With an unfinished game he needs none: the game may still hold gold of
    /// his.
    /// </summary>
    private void Join(Player player, CL_QuibRoleJoinTable cmd)
    {
        var game = player.State<GemGame>();
        var isLetIn = game.IsBegun || player.Balances.Gold >= Config.JoinRoomNum;
        player.Send(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable { Result = isLetIn });
        if (!isLetIn)
            return;
        SendProgress(player, game);
        player.Send(
            CMD_LC_QuibSetRoomCurrentGobel,
            new LC_Cmd_SetRoomCurrentGobel { dwUserID = player.ID, iCurretnGobel = Total.Gold }
        );
    }

    private static void SendProgress(Player player, GemGame game) =>
        player.Send(
            CMD_LC_QuibGetStageAndBrickLeft,
            new LC_Cmd_GetStageAndBrickLeft
            {
                dwUserID = player.ID,
                Stage = game.Stage,
                BrickLeft = game.KeysMissing,
                GlobelSum = (int)game.Held,
                bResult = 1,
            }
        );

    /// <summary>
    /// Unless the player saves his game, pays out the gold that it holds and resets it. The reply confirms this: until
    /// it arrives, the client repeats the request after a broken connection.
    /// </summary>
    private static void Leave(Player player, CL_Cmd_QuibRoleLeaveTable cmd)
    {
        if (cmd.bSave != 0)
            return;
        var game = player.State<GemGame>();
        Pay(player, game.Held);
        game.Begin();
        SendProgress(player, game);
    }

    private static void Pay(Player player, long gold)
    {
        if (gold > 0)
            player.Give(Goods.Gold, (uint)Math.Min(gold, uint.MaxValue));
    }

    private CL_QuibGameInfo Play(Player player, CL_QuibRoleBetGlobel bet)
    {
        var game = player.State<GemGame>();
        if (!MayBet(game, bet))
            return Answer(player, game, isGranted: false);
        // PerGlobel is the gold on each line, Num the number of lines.
        var stake = bet.PerGlobel * bet.Num;
        if (!TryPay(player, game, stake))
            return Answer(player, game, isGranted: false);

        // The last game is over, and since the bet is allowed, it holds no gold: this bet starts the next game.
        if (game.IsDone)
            game.Begin();

        // The reply names the stage of this round, though its keys may open the door to the next.
        var stage = game.Stage;
        var draw = DrawRound(game, bet);
        game.Open(draw.Round.Keys);
        game.Held = Math.Min(game.Held + draw.Won, int.MaxValue);
        AddToRanks(player, draw.Round, bet, stake, draw.Bonus);

        var answer = Answer(player, game, isGranted: true);
        answer.cStage = (sbyte)stage;
        answer.lSuperBonusUnit = draw.Bonus;
        QuibStacks.Zip(draw.Stacks, answer);
        // Added after the reply was built: the client shows the reply's total at once, while the gems of this round
        // still have to fall.
        Total.Gold += draw.Won;
        return answer;
    }

    private bool MayBet(GemGame game, CL_QuibRoleBetGlobel bet)
    {
        var isValid = bet.Num is >= 1 and <= MostLines && Config.EveryLineBetMap.ContainsValue(bet.PerGlobel);
        // Once all doors are open, the ball must drop before the next bet, unless there is no gold that it could pay.
        var mustDropBall = game.IsDone && game.Held > 0;
        return isValid && !mustDropBall;
    }

    private GemDraw DrawRound(GemGame game, CL_QuibRoleBetGlobel bet)
    {
        var isLucky = Hall.Rooms.Switches.IsLucky;
        var keyChance = isLucky ? GemDraw.LuckyKeyChance : GemDraw.KeyChance;
        // While a test makes players lucky, draws until the round wins something: otherwise all doors could be open
        // with no gold held, and no ball would drop.
        GemDraw draw;
        do
            draw = new(Config, Chance, game, bet.PerGlobel, bet.Num, keyChance);
        while (isLucky && draw.Won == 0);
        return draw;
    }

    /// <summary>Takes a stake from the player's own gold and, if that isn't enough, from what the game holds.</summary>
    private static bool TryPay(Player player, GemGame game, uint stake)
    {
        var fromOwn = Math.Min(stake, player.Count(Goods.Gold));
        var fromGame = stake - fromOwn;
        if (fromGame > game.Held)
            return false;
        if (fromOwn > 0)
        {
            var isTaken = player.Take(Goods.Gold, fromOwn);
            if (!isTaken)
                return false;
        }
        game.Held -= fromGame;
        return true;
    }

    /// <summary>Adds the round to the rankings, and announces it if it won the great bonus.</summary>
    private void AddToRanks(Player player, QuibRound round, CL_QuibRoleBetGlobel bet, uint stake, uint bonus)
    {
        if (round.Best is not { } best)
            return;

        var name = player.Role.NickName;
        var won = round.Won + bonus;
        AddRank(GemRanks.Group, bet.PerGlobel, round.WinOf(best));
        AddRank(GemRanks.Round, stake, won);
        if (bonus > 0)
            Hall.Get<Wins>().Tell(name, Game, (int)Math.Min(won, int.MaxValue), SuperNews);

        void AddRank(byte list, uint paid, long gold)
        {
            var size = best.m_Positionlist.Count;
            var win = new GemWin(list, name, player.ID, best.m_BoxType, size, Bet: paid, gold, Hall.Now);
            Ranks.Add(win);
        }
    }

    private CL_QuibGameInfo DropBall(Player player)
    {
        var game = player.State<GemGame>();
        if (!game.IsDone || game.Held == 0)
            return Answer(player, game, isGranted: false);

        var held = game.Held;
        var rewards = new uint[QuibStacks.Targets];
        for (var i = 0; i < rewards.Length; i++)
            rewards[i] = (uint)Config.BallPrize(target: i + 1, held);
        var target = Chance.Next(rewards.Length);
        var reward = rewards[target];
        game.Begin();
        Pay(player, reward);

        var name = player.Role.NickName;
        var win = new GemWin(
            GemRanks.Ball, name, player.ID, DiamondType.GoldKey, Size: 0, Bet: held, Gold: reward, Hall.Now
        );
        Ranks.Add(win);
        Hall.Get<Wins>().Tell(name, Game, (int)Math.Min(reward, int.MaxValue), BallNews);
        var answer = Answer(player, game, isGranted: true);
        answer.pDragonBall = rewards;
        answer.cTarget = (sbyte)target;
        // Added after the reply was built: the reply's total is still without this reward, as in Play.
        Total.Gold += reward;
        return answer;
    }

    private CL_QuibGameInfo Answer(Player player, GemGame game, bool isGranted) =>
        new()
        {
            dwUserID = player.ID,
            Result = isGranted,
            lCurrentTotal = (uint)Math.Min(Total.Gold, uint.MaxValue),
            lNowPoint = (uint)game.Held,
            cBrickLeft = (sbyte)game.KeysMissing,
            pData = new ushort[QuibStacks.Words],
            pDragonBall = new uint[QuibStacks.Targets],
        };
}
