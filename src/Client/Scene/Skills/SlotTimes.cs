namespace Dorvane.Client.Scene;

/// <summary>
/// Tracks which of the four slots of the skill bar can be used. A cool-down closes its slot. When it ends, the slot
/// opens again if it was open before.
/// </summary>
public sealed class SlotTimes
{
    public const int Slots = 4;

    /// <summary>Seconds after which a slot can be used again although its request has not been answered.</summary>
    private const float LongestAnswer = 2;

    /// <summary>
    /// A cool-down with fewer seconds left than this is over. Frame times never add up to it exactly, and a tiny
    /// remainder must not keep the slot closed when the next cool-down begins.
    /// </summary>
    private const float Rounding = 0.001f;

    private readonly List<CDInfo> m_CDList = [];
    private readonly bool[] m_IsOpen = new bool[Slots];
    private readonly float[] m_Fill = new float[Slots];

    /// <summary>Seconds for which each slot still waits for an answer; 0 or less if it doesn't.</summary>
    private readonly float[] m_AnswerWait = new float[Slots];

    /// <summary>Raised with the slot's index when a cool-down has ended.</summary>
    public event Action<int>? Ended;

    /// <summary>True if the slot is open and no request is pending: a second request would be charged, too.</summary>
    public bool IsReady(int slot) => m_IsOpen[slot] && !IsAsked(slot);

    public bool IsAsked(int slot) => m_AnswerWait[slot] > 0;

    /// <summary>Remaining fraction of the cool-down, from 1 to 0.</summary>
    public float Fill(int slot) => m_Fill[slot];

    /// <summary>Opens or closes a slot. One that is cooling down opens when its first cool-down ends.</summary>
    public void SetOpen(int slot, bool isOpen)
    {
        var first = m_CDList.FindIndex(coolDown => coolDown.Slot == slot);
        for (var i = 0; i < m_CDList.Count; i++)
            if (m_CDList[i].Slot == slot)
                m_CDList[i] = m_CDList[i] with { Reopens = isOpen && i == first };
        m_IsOpen[slot] = isOpen && first < 0;
    }

    public void Ask(int slot) => m_AnswerWait[slot] = LongestAnswer;

    public void PlayCD(float seconds, int slot)
    {
        m_CDList.Add(new(slot, seconds, seconds, m_IsOpen[slot]));
        m_IsOpen[slot] = false;
        m_Fill[slot] = 1;
        m_AnswerWait[slot] = 0;
    }

    public void Update(float delta)
    {
        // One slow frame must not end the wait for an answer. Cool-downs count in full, as the hall counts them.
        for (var slot = 0; slot < Slots; slot++)
            m_AnswerWait[slot] -= Utility.Seen(delta);
        for (var i = 0; i < m_CDList.Count;)
        {
            var (slot, seconds, left, reopens) = m_CDList[i];
            left -= delta;
            if (left <= Rounding)
                left = 0;

            m_Fill[slot] = seconds > 0 ? left / seconds : 0;
            if (left > 0)
            {
                m_CDList[i] = m_CDList[i] with { Left = left };
                i++;
                continue;
            }

            m_CDList.RemoveAt(i);
            if (reopens)
                m_IsOpen[slot] = true;
            Ended?.Invoke(slot);
        }
    }

    private readonly record struct CDInfo(int Slot, float Seconds, float Left, bool Reopens);
}
