using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The tasks or the achievements that the hall has opened for the player. The client counts events by itself, but
/// values that the hall sends replace its own.
/// </summary>
/// <param name="kind">What the goals are called in the log, such as "task".</param>
/// <param name="rule">Returns the event that counts towards a goal; null if the configuration tables don't contain the
/// goal.</param>
/// <param name="changed">Called with a goal's ID when this goal has changed, or was added or removed. Not called for
/// the goals of a page.</param>
internal sealed class GoalList(string kind, Func<byte, FishMsgEventInfo?> rule, Action ask, Action<byte> changed)
{
    private readonly ServerList<byte, Goal> m_Goals = new(static goal => goal.ID, ask);

    /// <summary>All goals by ID; null until they have arrived. Requests them if necessary.</summary>
    public IReadOnlyDictionary<byte, Goal>? Get() => m_Goals.Get();

    public Goal? Find(byte id) => m_Goals.Entries.GetValueOrDefault(id);

    /// <summary>Adds a page of goals that the hall has sent. Returns true if it was the last page.</summary>
    public bool AddPage(byte states, IEnumerable<(byte ID, uint Value)> page)
    {
        var goals = new List<Goal>();
        foreach (var (id, value) in page)
            if (Make(id, value) is { } goal)
                goals.Add(goal);
        return m_Goals.Take(states, [.. goals]);
    }

    /// <summary>
    /// Adds a new goal, and counts the gold, diamonds and level that the player already has towards all goals.
    /// </summary>
    public void AddNew(byte id)
    {
        if (Make(id, 0) is not { } goal)
            return;
        m_Goals.Remove(id);
        m_Goals.Add(goal);
        PlayerRole.Instance.UpdateRoleEventHandle();
        changed(id);
    }

    /// <summary>
    /// Stores the hall's count for a goal. If the goal is already in the list, it gets exactly this value, even if the
    /// player has reached more.
    /// </summary>
    public void SetValue(byte id, uint value)
    {
        if (Find(id) is { } known)
            known.Value = value;
        else if (Make(id, value) is { } goal)
            m_Goals.Add(goal);
        else
            return;
        changed(id);
    }

    /// <summary>Marks a goal as reached. Returns false if it isn't in the list.</summary>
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

    /// <summary>Counts an event towards all goals, and then reports those that have changed.</summary>
    public void CountEvent(EventTargetType deed, uint bind, uint amount)
    {
        var raised = new List<Goal>();
        foreach (var goal in m_Goals.Entries.Values)
        {
            var hasRisen = goal.Count(deed, bind, amount);
            if (hasRisen)
                raised.Add(goal);
        }

        foreach (var goal in raised)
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
        // Counts what the player already has.
        goal.Join();
        return goal;
    }
}
