namespace Dorvane.Client.Core;

/// <summary>
/// Delayed and repeated calls, for an owner that calls <see cref="Update"/> in each frame. The called actions may add,
/// remove or clear calls. If several delays end in the same update, the one added last runs first.
/// </summary>
public sealed class GobalTimeDelay
{
    private readonly List<TimeDelay> m_DelayList = [];
    private readonly List<TimeRepeat> m_UpdateList = [];

    public void AddDelay(Action endFunc, float delayTimes) =>
        m_DelayList.Add(new() { EndFunc = endFunc, DelayTimes = delayTimes });

    /// <summary>
    /// Calls <paramref name="updateFunc"/> after <paramref name="firstWait"/> seconds, and then every
    /// <paramref name="everytime"/> seconds until <paramref name="life"/> seconds are over. Nothing is called at the
    /// end.
    /// </summary>
    public void AddUpdate(Action updateFunc, float life, float firstWait, float everytime) =>
        m_UpdateList.Add(
            new()
            {
                UpdateFunc = updateFunc,
                Life = life,
                Wait = firstWait,
                EveryTime = everytime,
            }
        );

    /// <summary>Cancels a delayed call or, if <paramref name="isDoEndFunc"/>, runs it in the next update.</summary>
    public void DeleteDelay(Action func, bool isDoEndFunc)
    {
        var delay = m_DelayList.Find(delay => delay.EndFunc == func);
        if (delay is null)
            return;
        if (isDoEndFunc)
            delay.DelayTimes = 0;
        else
            m_DelayList.Remove(delay);
    }

    public void Clear()
    {
        m_UpdateList.Clear();
        m_DelayList.Clear();
    }

    public void ClearUpdate() => m_UpdateList.Clear();

    public void Update(float dltime)
    {
        for (var i = m_DelayList.Count - 1; i >= 0; i--)
        {
            // The list is shorter now if a called action has removed calls.
            if (i >= m_DelayList.Count)
                continue;

            var delay = m_DelayList[i];
            delay.DelayTimes -= dltime;
            if (delay.DelayTimes > 0)
                continue;

            delay.EndFunc();
            m_DelayList.Remove(delay);
        }
        for (var i = m_UpdateList.Count - 1; i >= 0; i--)
            if (i < m_UpdateList.Count)
                Repeat(m_UpdateList[i], dltime);
    }

    private void Repeat(TimeRepeat repeat, float seconds)
    {
        repeat.Life -= seconds;
        repeat.Wait -= seconds;
        if (repeat.Life <= 0)
        {
            m_UpdateList.Remove(repeat);
        }
        else if (repeat.Wait <= 0)
        {
            repeat.Wait = repeat.EveryTime;
            repeat.UpdateFunc();
        }
    }

    private sealed class TimeDelay
    {
        public required Action EndFunc;
        public float DelayTimes;
    }

    private sealed class TimeRepeat
    {
        public required Action UpdateFunc;
        public float Life;
        public float Wait;
        public float EveryTime;
    }
}
