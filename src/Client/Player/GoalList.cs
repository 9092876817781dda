using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>Goals of one kind that the hall has opened for the player: his tasks, or his achievements. He counts by himself; the hall has the last word.</summary>
/// <param name="kind">What the log calls one of them.</param>
/// <param name="rule">What counts towards a goal; null for one that our tables lack.</param>
/// <param name="changed">A goal has moved, come or gone.</param>
internal sealed class GoalList(string kind, Func<byte, FishMsgEventInfo?> rule, Action ask, Action<byte> changed)
{
    private readonly ServerList<byte, Goal> m_Goals = new(static goal => goal.ID, ask);

    /// <summary>Null until all of them have come; then they are on their way.</summary>
    public IReadOnlyDictionary<byte, Goal>? Get() => m_Goals.Get();

    public Goal? Find(byte id) => m_Goals.Entries.GetValueOrDefault(id);

    /// <summary>True with the last page.</summary>
    public bool Take(byte states, IEnumerable<(byte ID, uint Value)> page) => m_Goals.Take(states, [.. page.Select(one => Make(one.ID, one.Value)).OfType<Goal>()]);

    /// <summary>A new goal. All that ask for the most of something look at the player again.</summary>
    public void Join(byte id)
    {
        if (Make(id, 0) is not { } goal)
            return;
        m_Goals.Remove(id);
        m_Goals.Add(goal);
        PlayerRole.Instance.UpdateRoleEventHandle();
        changed(id);
    }

    /// <summary>What the hall has counted. Of a goal that is here already it is the last word, whatever the player has.</summary>
    public void Put(byte id, uint value)
    {
        if (Find(id) is { } known)
            known.Value = value;
        else if (Make(id, value) is { } goal)
            m_Goals.Add(goal);
        else
            return;
        changed(id);
    }

    /// <summary>False for one that isn't here.</summary>
    public bool Finish(byte id)
    {
        if (Find(id) is not { } goal)
            return false;
        goal.Value = goal.Finish;
        changed(id);
        return true;
    }

    public void Remove(byte id)
    {
        m_Goals.Remove(id);
        changed(id);
    }

    public void Count(EventTargetType deed, uint bind, uint amount)
    {
        foreach (var goal in m_Goals.Entries.Values.Where(goal => goal.Count(deed, bind, amount)).ToArray())
            changed(goal.ID);
    }

    public void Clear() => m_Goals.Clear();

    private Goal? Make(byte id, uint value)
    {
        if (rule(id) is not { } counted || !Goal.Knows(counted.EventID))
        {
            StrayIds.Instance.Tell(kind, id);
            return null;
        }
        var goal = new Goal(id, counted.EventID, counted.BindParam, counted.FinishValue, value);
        goal.Join();
        return goal;
    }
}
