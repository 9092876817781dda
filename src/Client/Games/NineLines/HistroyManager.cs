using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Shows the latest results of the dice, oldest first. They are kept while the window is closed.</summary>
public sealed class HistroyManager
{
    private const float SlideSeconds = 0.5f;
    private const float SlideDistance = 100;

    private static readonly Colour[] m_Colours = [new(0xff, 0x7a, 0x3c), new(0x4c, 0xb4, 0xff), new(0x8c, 0xe8, 0x50)];

    private readonly List<BetType> m_Results = [];
    private Node? m_Strip;
    private Node[] m_Slots = [];
    private Vector3[] m_Places = [];

    /// <param name="grid">Its children are the slots for the results.</param>
    public void Init(Node grid)
    {
        m_Strip = grid;
        m_Slots = [.. grid.Children];
        m_Places = Array.ConvertAll(m_Slots, static slot => slot.Place);
        ShowResults();
    }

    /// <summary>
    /// Adds a result, which slides in from the right. When all slots are in use, the oldest result is removed and the
    /// others move to the left.
    /// </summary>
    public void Show(BetType result)
    {
        m_Results.Add(result);
        var isFull = m_Results.Count > m_Slots.Length;
        if (isFull)
            m_Results.RemoveAt(0);
        ShowResults();

        var last = m_Results.Count - 1;
        if (isFull)
            for (var i = 0; i < last; i++)
                SlideFrom(i, m_Places[i + 1]);
        var rightOfStrip = m_Places[^1] + new Vector3(SlideDistance, 0, 0);
        SlideFrom(last, rightOfStrip);
    }

    private void SlideFrom(int slot, Vector3 from) =>
        TweenControl.TweenPositionEffect(m_Slots[slot], SlideSeconds, from, m_Places[slot], isfrom: true, delaytime: 0);

    private void ShowResults()
    {
        m_Strip?.Shown = m_Results.Count > 0;
        for (var i = 0; i < m_Slots.Length; i++)
        {
            m_Slots[i].Shown = i < m_Results.Count;
            if (i >= m_Results.Count)
                continue;
            m_Slots[i].Need<Sprite>().Colour = m_Colours[(int)m_Results[i]];
            m_Slots[i].SetText("Label", StringTable.Instance.GetString($"Trov_{m_Results[i]}"));
        }
    }
}
