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
    private const byte Done = 0;
    private const byte NotFull = 2;
    private const byte NoRoom = 3;
    private const byte NoPackets = 4;

    /// <summary>
    /// The average seconds between two draws of a bot, and how many seconds it then looks at its cards.
    /// </summary>
    private const int BotsPause = 200;
    private const int BotsDraw = 9;

    public Lotteries(Hall hall)
        : base(hall)
    {
        hall.Rooms.Fired += (player, room, _) => CountShot(player, room.TableTypeID);
        OnPlayer<CL_Cmd_GetLotteryReward>(CMD_CL_GetLotteryReward, Draw);
        OnPlayer<CL_Cmd_LotteryUIStates>(CMD_CL_LotteryUIStates, (player, cmd) =>
        {
            if (hall.Rooms.SeatOf(player) is { } seat)
                Show(seat.Table, player.ID, cmd.IsOpen);
        });
        OnPlayer<CL_Pkt_LoadRoomLottery>(CL_Cmd_LoadRoomLottery, Load);
        OnPlayer<CL_Pkt_TakeRoomLotteryReward>(CL_Cmd_TakeRoomLotteryReward, TakePacket);
        Every(TimeSpan.FromSeconds(1), LetBotsDraw);
    }

    private void CountShot(Player player, byte roomID)
    {
        // Shots of rapid fire don't fill the red packet. Clients count along, and leave them out, too.
        if (Hall.Rooms.SeatOf(player)?.Sitter.Skills.Crazy != 1)
            return;
        var shots = player.State<RoomShots>().Sum;
        shots[roomID] = Math.Min(shots.GetValueOrDefault(roomID) + 1, uint.MaxValue - 1);
    }

    /// <summary>
    /// Draws a prize of a lottery level and uses up the player's score. How many fish he has caught for it isn't
    /// checked.
    /// </summary>
    private void Draw(Player player, CL_Cmd_GetLotteryReward cmd)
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
        var reward = Draw(level);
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

    private ushort Draw(tagLotteryOnce level)
    {
        var index = Odds.Draw(level.RewardVec.Select(static reward => reward.Rate), Hall.Chance);
        return level.RewardVec[index].RewardID;
    }

    private void Load(Player player, CL_Pkt_LoadRoomLottery cmd)
    {
        if (Hall.Config.m_TableInfo.m_TableConfig.GetValueOrDefault(cmd.byGameRoom) is not { } room)
            return;
        var shots = player.State<RoomShots>().Sum;
        if (Hall.Rooms.Switches.IsLucky)
        {
            shots[cmd.byGameRoom] = room.OpenNeedScore;
            var levels = Hall.Config.m_LotteryConfig.LotteryMap.Values;
            player.Role.LotteryScore = levels.Max(static level => level.NeedUseScore) / 100;
            player.Send(
                CMD_LC_ChangeRoleLotteryScore,
                new LC_Pkt_ChangeRoleLotteryScore { dwUserID = player.ID, dwLotteryScore = player.Role.LotteryScore }
            );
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

    private void TakePacket(Player player, CL_Pkt_TakeRoomLotteryReward cmd)
    {
        var reply = new LC_Pkt_TakeRoomLotteryReward
        {
            dwUserID = player.ID,
            byGameRoom = cmd.byGameRoom,
            RewardArray = new uint[6],
        };
        var shots = player.State<RoomShots>().Sum;
        var room = Hall.Rooms.SeatOf(player)?.Table.Room;
        if (room is null || room.TableTypeID != cmd.byGameRoom)
            reply.byResult = NoRoom;
        else if (room.Packets.Length != reply.RewardArray.Length)
            reply.byResult = NoPackets;
        else if (shots.GetValueOrDefault(cmd.byGameRoom) < room.OpenNeedScore)
            reply.byResult = NotFull;
        else
            reply.byResult = Done;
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

    /// <summary>
    /// Shows the other players at the table that somebody is looking at his lottery cards, or has finished.
    /// </summary>
    private void Show(FishTable table, uint userID, bool isOpen)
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
        if (bot.AtCards > 0)
        {
            bot.AtCards--;
            if (bot.AtCards == 0)
                EndDraw(table, bot);
            return;
        }

        var isDrawing = Hall.Chance.Next(BotsPause) == 0;
        if (isDrawing)
        {
            bot.AtCards = BotsDraw;
            Show(table, bot.Role.dwUserID, isOpen: true);
        }
    }

    private void EndDraw(FishTable table, Sitter bot)
    {
        Show(table, bot.Role.dwUserID, isOpen: false);
        var levels = Hall.Config.m_LotteryConfig.LotteryMap.Values;
        var level = levels.LastOrDefault(level => level.NeedUseScore <= bot.Role.LotteryScore) ?? levels.First();
        bot.Role.LotteryScore = 0;
        var reward = Draw(level);
        if (Hall.Config.GetRewardOnceByID(reward)?.RewardItemVec is [{ ItemID: Goods.Gold } gold])
            table.ShowGold(bot, (int)bot.Balances.Add(gold.ItemSum));
    }

    /// <summary>A player's shots in each room since he last took its red packet.</summary>
    private sealed class RoomShots
    {
        public Dictionary<byte, uint> Sum { get; } = [];
    }
}
