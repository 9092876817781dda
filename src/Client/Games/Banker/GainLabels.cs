using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>Labels that float up and show what somebody has won or lost. They don't react to touches.</summary>
/// <param name="template">A hidden label, or a hidden node that contains one. It is copied for each amount.</param>
/// <param name="rise">How far a label rises. It does so within a second.</param>
public sealed class GainLabels(Node template, Money style, float rise = 50)
{
    private readonly List<Node> m_Labels = [];

    public void Show(long gain, Vector2 position, float seconds = 2)
    {
        m_Labels.RemoveAll(static label => label.Gone);
        var label = template.CopyUnder(template.Parent!);
        m_Labels.Add(label);
        label.Name = "Gained";
        label.Shown = true;
        label.All<Label>().First().Text = style.WriteGain(gain);
        var motions = label.Stage!.Motions;
        var end = position + new Vector2(0, rise);
        motions.Place(label, new(position, 0), new(end, 0), 1, new(Ease.Out));
        motions.Scale(label, new(0.4f), Vector3.One, 0.3f, new(Ease.Spring));
        motions.Alpha(label, 1, 0, seconds / 2, new(Delay: seconds / 2, Done: label.Drop));
    }

    public void Clear()
    {
        foreach (var label in m_Labels)
            label.Drop();
        m_Labels.Clear();
    }
}
