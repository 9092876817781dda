using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.LocalHall.Features;

/// <summary>Goals that the hall opens for players, one step of a chain after the other, and pays once they are reached.</summary>
internal abstract class Goals : Feature
{
    protected Goals(Hall hall, RoleMessageType dot) : base(hall)
    {
        // His client asks for the whole list by itself.
        hall.Entering += player => Offer(player, isTold: false);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                Offer(player);
                player.Mark(dot, Shown(player).Any(one => IsReached(one.ID, one.Value)));
            }
        });
    }

    /// <summary>A goal as the tables have it.</summary>
    /// <param name="Before">The step that comes first; 0 for none.</param>
    protected sealed record Rule(byte ID, FishMsgEventInfo Event, byte Before, byte Level, ushort Reward);

    /// <summary>By ID.</summary>
    protected abstract IReadOnlyDictionary<byte, Rule> Rules { get; }

    protected abstract int Most { get; }

    /// <summary>Something that a player has done.</summary>
    public void Count(Player player, EventTargetType deed, uint bind, uint amount)
    {
        var held = Held(player);
        foreach (var (id, value) in held.ToArray())
        {
            if (Rules.GetValueOrDefault(id)?.Event is not { } rule || rule.EventID != (byte)deed)
                continue;
            // What comes past its end counts for the next step.
            var goal = new Goal(id, rule.EventID, rule.BindParam, uint.MaxValue, value);
            if (!goal.Count(deed, bind, amount))
                continue;
            held[id] = goal.Value;
            if (IsReached(id, value))
                continue;
            // Payments are made outside the game: no client sees them as they happen.
            if (deed == EventTargetType.ET_Recharge)
                SendOne(player, id);
            if (IsReached(id, goal.Value))
                SendFinished(player, id);
        }
    }

    /// <summary>Opens what a player may do now.</summary>
    protected virtual void Offer(Player player, bool isTold = true)
    {
        var held = Held(player);
        foreach (var rule in Open(player).Where(rule => !held.ContainsKey(rule.ID)).ToArray())
        {
            // It goes on where the step before it stands.
            held.Remove(rule.Before, out var value);
            held[rule.ID] = value;
            if (!isTold)
                continue;
            SendNew(player, rule.ID);
            if (value != 0)
                SendOne(player, rule.ID);
        }
    }

    /// <summary>What a player works for, with how far he has come. A step that is paid isn't among it: it only counts on until the next one opens.</summary>
    protected IEnumerable<(byte ID, uint Value)> Shown(Player player)
    {
        var taken = Taken(player);
        return Held(player).Where(one => Rules.ContainsKey(one.Key) && !int256Function.GetBitStates(taken, one.Key))
            .Select(one => (one.Key, Math.Min(one.Value, Rules[one.Key].Event.FinishValue)));
    }

    protected void SendOne(Player player, byte id)
    {
        foreach (var (_, value) in Shown(player).Where(one => one.ID == id))
            SendOne(player, id, value);
    }

    protected abstract Dictionary<byte, uint> Held(Player player);
    protected abstract int256 Taken(Player player);
    protected abstract void SendNew(Player player, byte id);
    protected abstract void SendOne(Player player, byte id, uint value);
    protected abstract void SendFinished(Player player, byte id);

    /// <summary>The client has to know that the reward is taken before the goal goes: only then it shows what was in it.</summary>
    protected abstract void SendTaken(Player player, byte id);

    protected abstract void SendGone(Player player, byte id);

    protected void Reward(Player player, byte id)
    {
        Hall.Get<Deeds>().Look(player);
        if (!Shown(player).Any(one => one.ID == id && IsReached(id, one.Value)))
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
        return Rules.Values.Where(rule => rule.Level <= player.Role.wLevel && !int256Function.GetBitStates(taken, rule.ID)
            && (rule.Before == 0 || int256Function.GetBitStates(taken, rule.Before))).Take(Most);
    }
}
