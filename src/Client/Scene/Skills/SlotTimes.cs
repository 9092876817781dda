namespace Dorvane.Client.Scene;

/// <summary>
/// When the four slots of the skill bar are open. Each cool-down closes its slot and runs to its own end, which opens the slot again if it had been open.
/// </summary>
public sealed class SlotTimes
{
    public const int Slots = 4;

    /// <summary>A request that nobody answers holds its slot no longer.</summary>
    private const float LongestAnswer = 2;

    /// <summary>Frames never add up to a cool-down exactly. What is left of it must not hold the slot when the next one begins.</summary>
    private const float Rounding = 0.001f;

    private readonly List<CDInfo> m_CDList = [];
    private readonly bool[] m_IsOpen = new bool[Slots];
    private readonly float[] m_Fill = new float[Slots], m_Asked = new float[Slots];

    /// <summary>A cool-down of the slot is over.</summary>
    public event Action<int>? Ended;

    /// <summary>Open, and no request under way: a second one would be paid, too.</summary>
    public bool IsReady(int slot) => m_IsOpen[slot] && !IsAsked(slot);

    public bool IsAsked(int slot) => m_Asked[slot] > 0;

    /// <summary>How much of the wait is left, 1 to 0.</summary>
    public float Fill(int slot) => m_Fill[slot];

    /// <summary>A slot that cools down opens at the end of that.</summary>
    public void SetOpen(int slot, bool isOpen)
    {
        var first = m_CDList.FindIndex(one => one.Slot == slot);
        for (var i = 0; i < m_CDList.Count; i++)
            if (m_CDList[i].Slot == slot)
                m_CDList[i] = m_CDList[i] with { Reopens = isOpen && i == first };
        m_IsOpen[slot] = isOpen && first < 0;
    }

    public void Ask(int slot) => m_Asked[slot] = LongestAnswer;

    public void PlayCD(float seconds, int slot)
    {
        m_CDList.Add(new(slot, seconds, seconds, m_IsOpen[slot]));
        (m_IsOpen[slot], m_Fill[slot], m_Asked[slot]) = (false, 1, 0);
    }

    public void Update(float delta)
    {
        for (var slot = 0; slot < Slots; slot++)
            m_Asked[slot] -= Utility.Seen(delta);
        for (var i = 0; i < m_CDList.Count;)
        {
            var one = m_CDList[i] with { Left = m_CDList[i].Left - delta is > Rounding and var left ? left : 0 };
            m_CDList[i] = one;
            m_Fill[one.Slot] = one.Seconds > 0 ? one.Left / one.Seconds : 0;
            if (one.Left > 0)
            {
                i++;
                continue;
            }
            m_CDList.RemoveAt(i);
            m_IsOpen[one.Slot] |= one.Reopens;
            Ended?.Invoke(one.Slot);
        }
    }

    private readonly record struct CDInfo(int Slot, float Seconds, float Left, bool Reopens);
}
