using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Chests and cards that fish carry. A player's caught chests open one after the other, each for a minute and with the
/// first box free. The time only runs while he is at a table and connected, so he loses nothing that he has caught.
/// </summary>
internal sealed class Chests : Feature
{
    private const byte BoxesOfChest = 4;

    /// <summary>Seconds that a player has to look at the last box before the chest closes by itself.</summary>
    private const int LastLookSeconds = 2;

    public Chests(Hall hall)
        : base(hall)
    {
        hall.Rooms.Caught += OnCaught;
        hall.Rooms.Seated += OnSeated;
        OnPlayer<CL_Cmd_GetChestReward>(CMD_CL_GetChestReward, OpenBox);
        OnPlayer<CL_Cmd_CloseChest>(CMD_CL_CloseChest, OnClose);
        Every(TimeSpan.FromSeconds(1), Step);
    }

    private void OnClose(Player player, CL_Cmd_CloseChest cmd)
    {
        var chest = player.State<Treasure>();
        if (chest.IsOpen && chest.LastID == cmd.ChestOnlyID)
            Close(player, chest);
    }

    private void OnSeated(Player player)
    {
        var chest = player.State<Treasure>();
        if (chest.IsOpen)
            Tell(player, chest, isReset: true);
        // The client may have missed the end of its last chest when the connection broke, and accepts no other one
        // before that.
        else
            player.Send(CMD_LC_ResetChest, new LC_Cmd_ResetChest());
    }

    /// <summary>Draws what is in the next box: another kind of prize than in the boxes before.</summary>
    /// <param name="without">The kinds in the boxes before.</param>
    private static (byte Kind, byte Once, ushort Reward) DrawBox(
        tagChestConfig chest,
        IEnumerable<byte> without,
        Random chance
    )
    {
        // The chances in the configuration are running totals, so the total before is subtracted.
        var kinds = new List<(tagChestsReward Kind, uint Chances)>();
        var totalBefore = 0u;
        foreach (var kind in chest.RewardInfo.RewardMap.Values)
        {
            if (!without.Contains(kind.RewardID))
                kinds.Add((kind, kind.Chances - totalBefore));
            totalBefore = kind.Chances;
        }
        var index = Odds.Draw(kinds.Select(static kind => kind.Chances), chance);
        var drawn = kinds[index].Kind;
        // These are running totals, too: the first one above a random number wins.
        var luck = chance.Next((int)drawn.MaxOnceChances);
        var prize = drawn.RewardLog.Values.First(prize => luck < prize.Chances);
        return (drawn.RewardID, prize.OnceID, prize.RewardID);
    }

    private tagChestConfig? Find(byte type) => Hall.Config.m_ChestInfo.ChestMap.GetValueOrDefault(type);

    private void OnCaught(Player player, Fish fish)
    {
        if (fish.PackageType is not { } type)
            return;
        if (Find(type) is not { } kind)
            return;
        player.Today<LuckyDay>().Sum++;
        if (kind.ImmediateRewardid != 0)
        {
            player.GiveReward(kind.ImmediateRewardid);
            return;
        }
        var chest = player.State<Treasure>();
        chest.Waiting.Add(type);
        if (!chest.IsOpen)
            OpenNext(player, chest);
    }

    /// <summary>Opens the player's next chest, if one is waiting. The client accepts only one at a time.</summary>
    private void OpenNext(Player player, Treasure chest)
    {
        chest.Boxes.Clear();
        chest.Open = chest.Waiting.FirstOrDefault();
        if (!chest.IsOpen)
            return;
        chest.Waiting.RemoveAt(0);
        chest.SecondsLeft = Find(chest.Open)!.ExisteSec;
        // From 1 to 255, then from 1 again.
        chest.LastID = (byte)((chest.LastID % byte.MaxValue) + 1);
        Tell(player, chest, isReset: false);
    }

    private static void Tell(Player player, Treasure chest, bool isReset) =>
        player.Send(
            CMD_LC_ActionChest,
            new LC_Cmd_ActionChest
            {
                IsReset = isReset,
                ChestOnlyID = chest.LastID,
                ChestTypeID = chest.Open,
                ChestSum = (byte)Math.Min(1 + chest.Waiting.Count, byte.MaxValue),
                OpenSum = (byte)chest.Boxes.Count,
                EndSec = (uint)chest.SecondsLeft * 1000,
                ChestArray = [.. chest.Boxes],
            }
        );

    private void OpenBox(Player player, CL_Cmd_GetChestReward cmd)
    {
        var chest = player.State<Treasure>();
        if (!TryPayBox(player, chest, cmd))
        {
            player.Send(CMD_LC_GetChestReward, new LC_Cmd_GetChestReward { ChestOnlyID = cmd.ChestOnlyID });
            return;
        }

        var kind = Find(chest.Open)!;
        var kindsBefore = chest.Boxes.Select(static box => box.RewardID);
        var drawn = DrawBox(kind, kindsBefore, Hall.Chance);
        var box = new ChestOnceStates
        {
            Index = cmd.ChestIndex,
            RewardID = drawn.Kind,
            RewardOnlyID = drawn.Once,
        };
        chest.Boxes.Add(box);
        // Must come before the prize: the client holds gold back until the lid is up, but only if it knows that the box
        // opens.
        player.Send(
            CMD_LC_GetChestReward,
            new LC_Cmd_GetChestReward
            {
                Result = true,
                ChestOnlyID = chest.LastID,
                ChestStates = box,
            }
        );
        player.GiveReward(drawn.Reward);
        var isLastBox = kind.CostInfo.PriceOfNext(chest.Boxes.Count) is null;
        if (isLastBox)
            chest.SecondsLeft = Math.Min(chest.SecondsLeft, LastLookSeconds);
    }

    /// <summary>
    /// Takes the price of the box that a player wants. False if he can't pay it, or if the box can't be opened.
    /// </summary>
    private bool TryPayBox(Player player, Treasure chest, CL_Cmd_GetChestReward cmd)
    {
        if (!HasClosedBox(chest, cmd))
            return false;
        if (Find(chest.Open) is not { } kind)
            return false;
        // Null if the player may open no more boxes.
        var price = kind.CostInfo.PriceOfNext(chest.Boxes.Count);
        if (price is null)
            return false;
        return player.Take(Goods.Diamonds, price.Value);
    }

    /// <summary>Whether the chest is open and the box that a player wants is still closed.</summary>
    private static bool HasClosedBox(Treasure chest, CL_Cmd_GetChestReward cmd)
    {
        if (!chest.IsOpen || chest.LastID != cmd.ChestOnlyID)
            return false;
        return cmd.ChestIndex < BoxesOfChest && !chest.Boxes.Exists(box => box.Index == cmd.ChestIndex);
    }

    private void Close(Player player, Treasure chest)
    {
        player.Send(CMD_LC_ChestEnd, new LC_Cmd_ChestEnd { ChestOnlyID = chest.LastID });
        OpenNext(player, chest);
    }

    private void Step()
    {
        foreach (var table in Hall.Rooms.Tables)
        {
            foreach (var sitter in table.Players)
            {
                var isConnected = sitter.AwaySeconds == 0;
                if (isConnected)
                    CountDown(PlayerOf(sitter));
            }

            // In a contest, fish only count for the score and carry nothing.
            if (table.Contest is null)
                table.Cargo.Step(CaughtTodayAt(table));
        }
    }

    /// <summary>
    /// How many chests and cards the players at a table have caught today: the mean of the lowest and the highest
    /// count. So a newcomer beside a lucky player still sees some chests, but the lucky one doesn't get more and more.
    /// </summary>
    private int CaughtTodayAt(FishTable table)
    {
        // Without players it stays the highest number, which stands for the longest wait.
        var fewest = int.MaxValue;
        var most = 0;
        foreach (var sitter in table.Players)
        {
            var caught = PlayerOf(sitter).Today<LuckyDay>().Sum;
            fewest = Math.Min(fewest, caught);
            most = Math.Max(most, caught);
        }
        return (fewest + most) / 2;
    }

    private Player PlayerOf(Sitter sitter) => Hall.Accounts.Find(sitter.Role.dwUserID)!;

    private void CountDown(Player player)
    {
        var chest = player.State<Treasure>();
        if (!chest.IsOpen)
            return;
        chest.SecondsLeft--;
        if (chest.SecondsLeft < 0)
            Close(player, chest);
    }

    /// <summary>A player's chests. One may be open while others wait.</summary>
    private sealed class Treasure
    {
        /// <summary>The type of the open chest; 0 if none is open.</summary>
        public byte Open { get; set; }

        internal bool IsOpen => Open != 0;

        /// <summary>Number of the chest that was opened last, by which commands refer to it.</summary>
        public byte LastID { get; set; }

        public int SecondsLeft { get; set; }

        public List<ChestOnceStates> Boxes { get; } = [];

        /// <summary>Types of the chests that open after this one.</summary>
        public List<byte> Waiting { get; } = [];
    }

    /// <summary>How many chests and cards a player has caught today.</summary>
    private sealed class LuckyDay
    {
        public int Sum { get; set; }
    }
}
