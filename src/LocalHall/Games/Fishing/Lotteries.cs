using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Two prize draws at the fish tables: each player's lottery, whose score grows with his catches, and the red packet of
/// each room, which fills with his shots.
/// </summary>
internal sealed class Lotteries : Feature
{
    /// <summary>Results of a request to take a room's red packet.</summary>
    private const byte Done = 0;
    private const byte NotFull = 2;
    private const byte NoRoom = 3;
    private const byte NoPackets = 4;

    /// <summary>The packets that a player sees, one of which he gets.</summary>
    private const int PacketsToChoose = 6;

    /// <summary>
    /// The average seconds between two draws of a bot, and how many seconds it then looks at its cards.
    /// </summary>
    private const int BotPauseSeconds = 200;
    private const int BotCardSeconds = 9;

    public Lotteries(Hall hall)
        : base(hall)
    {
        hall.Rooms.Fired += (player, room, _) => CountShot(player, room.TableTypeID);
        OnPlayer<CL_Cmd_GetLotteryReward>(CMD_CL_GetLotteryReward, OnDraw);
        OnPlayer<CL_Cmd_LotteryUIStates>(CMD_CL_LotteryUIStates, OnOpenOrClose);
        OnPlayer<CL_Pkt_LoadRoomLottery>(CL_Cmd_LoadRoomLottery, SendShots);
        OnPlayer<CL_Pkt_TakeRoomLotteryReward>(CL_Cmd_TakeRoomLotteryReward, TakePacket);
        Every(TimeSpan.FromSeconds(1), LetBotsDraw);
    }

    private void OnOpenOrClose(Player player, CL_Cmd_LotteryUIStates cmd)
    {
        if (Hall.Rooms.SeatOf(player) is { } seat)
            ShowDrawing(seat.Table, player.ID, cmd.IsOpen);
    }

    private void CountShot(Player player, byte roomID)
    {
        // Shots of rapid fire don't fill the red packet. Clients count along, and leave them out, too.
        var isRapidFire = Hall.Rooms.SeatOf(player)?.Sitter.Skills.CrazyMultiple != 1;
        if (isRapidFire)
            return;
        var shots = player.State<RoomShots>().Sum;
        // Stops one below the highest number, so that adding 1 never overflows.
        shots[roomID] = Math.Min(shots.GetValueOrDefault(roomID) + 1, uint.MaxValue - 1);
    }

    /// <summary>
    /// Draws a prize of a lottery level and uses up the player's score. How many fish he has caught for it isn't
    /// checked.
    /// </summary>
    private void OnDraw(Player player, CL_Cmd_GetLotteryReward cmd)
    {
        var role = player.Role;
        var level = Hall.Config.m_LotteryConfig.LotteryMap.GetValueOrDefault(cmd.LotteryID);
        if (level is null || role.LotteryScore < level.NeedUseScore)
        {
            player.Send(CMD_LC_GetLotteryReward, new LC_Cmd_GetLotteryReward { LotteryID = cmd.LotteryID });
            return;
        }
        role.LotteryScore = 0;
        role.LotteryFishSum = 0;
        var reward = DrawPrize(level);
        player.Send(
            CMD_LC_GetLotteryReward,
            new LC_Cmd_GetLotteryReward
            {
                LotteryID = cmd.LotteryID,
                RewardID = reward,
                Result = true,
            }
        );
        player.GiveReward(reward);
    }

    private ushort DrawPrize(tagLotteryOnce level)
    {
        var index = Odds.Draw(level.RewardVec.Select(static reward => reward.Rate), Hall.Chance);
        return level.RewardVec[index].RewardID;
    }

    /// <summary>Tells a player how many shots he has fired in a room, which fill its red packet.</summary>
    private void SendShots(Player player, CL_Pkt_LoadRoomLottery cmd)
    {
        var rooms = Hall.Config.m_TableInfo.m_TableConfig;
        if (rooms.GetValueOrDefault(cmd.byGameRoom) is not { } room)
            return;
        var shots = player.State<RoomShots>().Sum;
        // A test gets a full red packet.
        if (Hall.Rooms.Switches.IsLucky)
        {
            shots[cmd.byGameRoom] = room.OpenNeedScore;
            GiveScore(player);
        }
        player.Send(
            LC_Cmd_LoadRoomLottery,
            new LC_Pkt_LoadRoomLottery
            {
                dwUserID = player.ID,
                byGameRoom = cmd.byGameRoom,
                dwLotteryScore = shots.GetValueOrDefault(cmd.byGameRoom),
            }
        );
    }

    /// <summary>Gives a player of a test enough lottery points for a draw, though not for the highest level.</summary>
    private void GiveScore(Player player)
    {
        var levels = Hall.Config.m_LotteryConfig.LotteryMap.Values;
        player.Role.LotteryScore = levels.Max(static level => level.NeedUseScore) / 100;
        player.Send(
            CMD_LC_ChangeRoleLotteryScore,
            new LC_Pkt_ChangeRoleLotteryScore { dwUserID = player.ID, dwLotteryScore = player.Role.LotteryScore }
        );
    }

    private void TakePacket(Player player, CL_Pkt_TakeRoomLotteryReward cmd)
    {
        var shots = player.State<RoomShots>().Sum;
        var room = Hall.Rooms.SeatOf(player)?.Table.Room;
        var shotsInRoom = shots.GetValueOrDefault(cmd.byGameRoom);
        var reply = new LC_Pkt_TakeRoomLotteryReward
        {
            dwUserID = player.ID,
            byGameRoom = cmd.byGameRoom,
            byResult = CheckPacket(room, cmd.byGameRoom, shotsInRoom),
            RewardArray = new uint[PacketsToChoose],
        };
        if (reply.byResult != Done)
        {
            player.Send(LC_Cmd_TakeRoomLotteryReward, reply);
            return;
        }

        shots[cmd.byGameRoom] = 0;
        (uint Medals, uint Chances)[] packets = [.. room!.Packets];
        Hall.Chance.Shuffle(packets);
        reply.byRewardSel = (byte)Odds.Draw(packets.Select(static packet => packet.Chances), Hall.Chance);
        reply.RewardArray = [.. packets.Select(static packet => packet.Medals)];
        player.Send(LC_Cmd_TakeRoomLotteryReward, reply);
        player.Give(Goods.Medals, reply.RewardArray[reply.byRewardSel]);
    }

    /// <summary>Checks whether a player may take a room's red packet.</summary>
    /// <param name="room">The room in which the player sits; null for none.</param>
    /// <returns><see cref="Done"/> if he may; otherwise, why not.</returns>
    private static byte CheckPacket(TableInfo? room, byte wantedRoom, uint shots)
    {
        if (room is null || room.TableTypeID != wantedRoom)
            return NoRoom;
        if (room.Packets.Length != PacketsToChoose)
            return NoPackets;
        return shots < room.OpenNeedScore ? NotFull : Done;
    }

    /// <summary>
    /// Shows the other players at the table that somebody is looking at his lottery cards, or has finished.
    /// </summary>
    private void ShowDrawing(FishTable table, uint userID, bool isOpen)
    {
        foreach (var other in table.Players)
        {
            if (other.Role.dwUserID == userID)
                continue;
            var cmd = new LC_Cmd_LotteryUIStates { dwUserID = userID, IsOpen = isOpen };
            Hall.Accounts.Find(other.Role.dwUserID)?.Send(CMD_LC_LotteryUIStates, cmd);
        }
    }

    /// <summary>Lets bots draw now and then, so that newcomers see that one can win.</summary>
    private void LetBotsDraw()
    {
        foreach (var table in Hall.Rooms.Tables)
            foreach (var bot in table.Sitters.Where(static sitter => sitter.Bot is not null))
                LetBotDraw(table, bot);
    }

    /// <summary>Lets a bot begin to draw, or counts down until it has finished.</summary>
    private void LetBotDraw(FishTable table, Sitter bot)
    {
        if (bot.CardSeconds > 0)
        {
            bot.CardSeconds--;
            if (bot.CardSeconds == 0)
                EndDraw(table, bot);
            return;
        }

        var isDrawing = Hall.Chance.Next(BotPauseSeconds) == 0;
        if (isDrawing)
        {
            bot.CardSeconds = BotCardSeconds;
            ShowDrawing(table, bot.Role.dwUserID, isOpen: true);
        }
    }

    private void EndDraw(FishTable table, Sitter bot)
    {
        ShowDrawing(table, bot.Role.dwUserID, isOpen: false);
        var levels = Hall.Config.m_LotteryConfig.LotteryMap.Values;
        // The last level that the bot's score reaches; the first one if it reaches none.
        var reached = levels.LastOrDefault(level => level.NeedUseScore <= bot.Role.LotteryScore);
        var level = reached ?? levels.First();
        bot.Role.LotteryScore = 0;
        var reward = DrawPrize(level);
        // Others only see the bot's gold, so other prizes are dropped.
        var prizes = Hall.Rooms.Rules.ItemsOf(reward);
        var isOnlyGold = prizes.Count == 1 && prizes[0].ItemID == Goods.Gold;
        if (!isOnlyGold)
            return;
        var added = bot.Balances.Add(prizes[0].ItemSum);
        table.ShowGold(bot, (int)added);
    }

    /// <summary>A player's shots in each room since he last took its red packet.</summary>
    private sealed class RoomShots
    {
        public Dictionary<byte, uint> Sum { get; } = [];
    }
}
