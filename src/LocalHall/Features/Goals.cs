using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Goals that the hall offers to players, one step of a chain after the other, and rewards when they are reached.
/// </summary>
internal abstract class Goals : Feature
{
    protected Goals(Hall hall, RoleMessageType dot)
        : base(hall)
    {
        // No messages here: the client requests the whole list after the log-on.
        hall.Entering += player => GiveOpenGoals(player, isTold: false);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                GiveOpenGoals(player);
                var canTakeReward = UnrewardedGoals(player).Any(goal => IsReached(goal.ID, goal.Value));
                player.Mark(dot, canTakeReward);
            }
        });
    }

    /// <summary>A goal as the configuration tables define it.</summary>
    /// <param name="Before">ID of the previous step, whose reward must have been taken; 0 if there is none.</param>
    protected sealed record Rule(byte ID, FishMsgEventInfo Event, byte Before, byte Level, ushort Reward);

    /// <summary>All goals, by ID.</summary>
    protected abstract IReadOnlyDictionary<byte, Rule> Rules { get; }

    /// <summary>How many of the goals that are open to a player he gets at once.</summary>
    protected abstract int MostAtOnce { get; }

    /// <summary>Counts a player's action towards his goals.</summary>
    public void Count(Player player, EventTargetType deed, uint bind, uint amount)
    {
        var progress = ProgressOf(player);
        foreach (var (id, oldValue) in progress.ToArray())
        {
            var rule = Rules.GetValueOrDefault(id);
            if (rule is null || rule.Event.EventID != (byte)deed)
                continue;
            // Counts without the goal's own limit: what exceeds it counts for the next step of the chain.
            var goal = new Goal(id, rule.Event.EventID, rule.Event.BindParam, finish: uint.MaxValue, oldValue);
            var isCounted = goal.Count(deed, bind, amount);
            if (!isCounted)
                continue;
            progress[id] = goal.Value;
            // The client was informed when the player reached the goal.
            var wasReached = IsReached(id, oldValue);
            if (wasReached)
                continue;
            // Payments are made outside the game, so the client can't count them itself.
            if (deed == EventTargetType.ET_Recharge)
                SendProgress(player, id);
            if (IsReached(id, goal.Value))
                SendFinished(player, id);
        }
    }

    /// <summary>
    /// Gives the player each goal that is open to him now. Without <paramref name="isTold"/> his client isn't informed.
    /// </summary>
    protected virtual void GiveOpenGoals(Player player, bool isTold = true)
    {
        var progress = ProgressOf(player);
        var newGoals = OpenGoals(player).Where(rule => !progress.ContainsKey(rule.ID)).ToArray();
        foreach (var rule in newGoals)
        {
            // The new step starts with what the previous one has counted.
            progress.Remove(rule.Before, out var value);
            progress[rule.ID] = value;
            if (!isTold)
                continue;
            SendNew(player, rule.ID);
            if (value != 0)
                SendProgress(player, rule.ID);
        }
    }

    /// <summary>
    /// The player's goals, with his progress. A step whose reward was taken isn't included: the hall keeps it only to
    /// go on counting until the next step opens.
    /// </summary>
    protected IEnumerable<(byte ID, uint Value)> UnrewardedGoals(Player player)
    {
        var taken = TakenRewardsOf(player);
        foreach (var (id, value) in ProgressOf(player))
        {
            var isTaken = int256Function.GetBitStates(taken, id);
            if (isTaken)
                continue;
            if (Rules.TryGetValue(id, out var rule))
                yield return (id, Math.Min(value, rule.Event.FinishValue));
        }
    }

    protected void SendProgress(Player player, byte id)
    {
        foreach (var (goalID, value) in UnrewardedGoals(player))
            if (goalID == id)
                SendProgress(player, id, value);
    }

    /// <summary>What has been counted for each goal that the player has got, by the goal's ID.</summary>
    protected abstract Dictionary<byte, uint> ProgressOf(Player player);

    /// <summary>A bit for each goal whose reward the player has taken.</summary>
    protected abstract int256 TakenRewardsOf(Player player);

    protected abstract void SendNew(Player player, byte id);
    protected abstract void SendProgress(Player player, byte id, uint value);
    protected abstract void SendFinished(Player player, byte id);

    /// <summary>
    /// Reports that the reward was taken. Must come before <see cref="SendRewardReply"/>, or the client doesn't show
    /// what the reward was.
    /// </summary>
    protected abstract void SendTaken(Player player, byte id);

    /// <summary>Answers the player's request for a reward.</summary>
    protected abstract void SendRewardReply(Player player, byte id);

    /// <summary>Gives the player a goal's reward, if he has reached the goal and not taken the reward yet.</summary>
    protected void Reward(Player player, byte id)
    {
        Hall.Get<Deeds>().ReportGains(player);
        var isDue = UnrewardedGoals(player).Any(goal => goal.ID == id && IsReached(id, goal.Value));
        if (!isDue)
            return;
        int256Function.SetBitStates(TakenRewardsOf(player), id, true);
        SendTaken(player, id);
        player.GiveReward(Rules[id].Reward);
        SendRewardReply(player, id);
        // Now that this reward is taken, the next step of the chain may be open.
        GiveOpenGoals(player);
    }

    /// <summary>Whether this value reaches a goal; false for a goal that the tables don't contain any more.</summary>
    private bool IsReached(byte id, uint value) => value >= Rules.GetValueOrDefault(id)?.Event.FinishValue;

    /// <summary>The goals that the player can work on now: he has the level and has finished the step before.</summary>
    private IEnumerable<Rule> OpenGoals(Player player)
    {
        var taken = TakenRewardsOf(player);
        return Rules.Values.Where(IsOpen).Take(MostAtOnce);

        bool IsOpen(Rule rule)
        {
            var isTaken = int256Function.GetBitStates(taken, rule.ID);
            var isStepBeforeDone = rule.Before == 0 || int256Function.GetBitStates(taken, rule.Before);
            return isStepBeforeDone && !isTaken && player.Role.wLevel >= rule.Level;
        }
    }
}
