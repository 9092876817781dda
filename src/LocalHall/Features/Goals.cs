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
        hall.Entering += player => Offer(player, isTold: false);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                Offer(player);
                var canTakeReward = Shown(player).Any(goal => IsReached(goal.ID, goal.Value));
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
    protected abstract int Most { get; }

    /// <summary>Counts a player's action towards his goals.</summary>
    public void Count(Player player, EventTargetType deed, uint bind, uint amount)
    {
        var held = Held(player);
        foreach (var (id, before) in held.ToArray())
        {
            if (Rules.GetValueOrDefault(id)?.Event is not { } rule || rule.EventID != (byte)deed)
                continue;
            // Counts without the goal's own limit: what exceeds it counts for the next step of the chain.
            var goal = new Goal(id, rule.EventID, rule.BindParam, finish: uint.MaxValue, before);
            if (!goal.Count(deed, bind, amount))
                continue;
            held[id] = goal.Value;
            // The client was informed when the player reached the goal.
            if (IsReached(id, before))
                continue;
            // Payments are made outside the game, so the client can't count them itself.
            if (deed == EventTargetType.ET_Recharge)
                SendOne(player, id);
            if (IsReached(id, goal.Value))
                SendFinished(player, id);
        }
    }

    /// <summary>
    /// Gives the player each goal that is open to him now. Without <paramref name="isTold"/> his client isn't informed.
    /// </summary>
    protected virtual void Offer(Player player, bool isTold = true)
    {
        var held = Held(player);
        var newGoals = Open(player).Where(rule => !held.ContainsKey(rule.ID)).ToArray();
        foreach (var rule in newGoals)
        {
            // The new step starts with what the previous one has counted.
            held.Remove(rule.Before, out var value);
            held[rule.ID] = value;
            if (!isTold)
                continue;
            SendNew(player, rule.ID);
            if (value != 0)
                SendOne(player, rule.ID);
        }
    }

    /// <summary>
    /// The player's goals, with his progress. A step whose reward was taken isn't included: the hall keeps it only to
    /// go on counting until the next step opens.
    /// </summary>
    protected IEnumerable<(byte ID, uint Value)> Shown(Player player)
    {
        var taken = Taken(player);
        foreach (var (id, value) in Held(player))
        {
            var isTaken = int256Function.GetBitStates(taken, id);
            if (!isTaken && Rules.TryGetValue(id, out var rule))
                yield return (id, Math.Min(value, rule.Event.FinishValue));
        }
    }

    protected void SendOne(Player player, byte id)
    {
        foreach (var (shownID, value) in Shown(player))
            if (shownID == id)
                SendOne(player, id, value);
    }

    protected abstract Dictionary<byte, uint> Held(Player player);
    protected abstract int256 Taken(Player player);
    protected abstract void SendNew(Player player, byte id);
    protected abstract void SendOne(Player player, byte id, uint value);
    protected abstract void SendFinished(Player player, byte id);

    /// <summary>
    /// Reports that the reward was taken. Must come before <see cref="SendGone"/>, or the client doesn't show what the
    /// reward was.
    /// </summary>
    protected abstract void SendTaken(Player player, byte id);

    protected abstract void SendGone(Player player, byte id);

    protected void Reward(Player player, byte id)
    {
        Hall.Get<Deeds>().ReportGains(player);
        var isReached = Shown(player).Any(goal => goal.ID == id && IsReached(id, goal.Value));
        if (!isReached)
            return;
        int256Function.SetBitStates(Taken(player), id, true);
        SendTaken(player, id);
        player.GiveReward(Rules[id].Reward);
        SendGone(player, id);
        Offer(player);
    }

    private bool IsReached(byte id, uint value) => value >= Rules.GetValueOrDefault(id)?.Event.FinishValue;

    private IEnumerable<Rule> Open(Player player)
    {
        var taken = Taken(player);
        return Rules.Values.Where(IsOpen).Take(Most);

        bool IsOpen(Rule rule) =>
            rule.Level <= player.Role.wLevel
            && !int256Function.GetBitStates(taken, rule.ID)
            && (rule.Before == 0 || int256Function.GetBitStates(taken, rule.Before));
    }
}
