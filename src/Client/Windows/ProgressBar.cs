using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// The built-in progress bar of the start and update screens, with a caption and a glow that moves along with its end.
/// </summary>
[Layout("InnerRes/UI/", "Progress_bar")]
public sealed class ProgressBar
{
    /// <summary>The glow is hidden below this progress.</summary>
    private const float GlowsFrom = 0.1f;

    [At("porgess")] private readonly Gauge m_Slider = null!;
    [At("1")] private readonly Label m_Label = null!;
    [At("2")] private readonly Node m_Glow = null!;

    private ProgressBar(Node node)
    {
        Node = node;
        Lookup.Bind(this, node);
        Show(0);
    }

    public Node Node { get; }

    public string Caption
    {
        set => m_Label.Text = value;
    }

    /// <summary>Creates a progress bar. Null only if the built-in layout is missing.</summary>
    public static ProgressBar? Open()
    {
        if (ResManager.Instance.LoadLayout(typeof(ProgressBar)) is not { } template)
            return null;
        return new(template.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform));
    }

    /// <param name="progress">0 to 1; larger values are shown as 1.</param>
    /// <param name="ahead">Added to the length of the bar, so that it is always a little ahead of the progress.</param>
    public void Show(float progress, float ahead = 0)
    {
        m_Slider.Value = Math.Min(progress + ahead, 1);
        m_Glow.Shown = progress >= GlowsFrom;
        var fromMiddle = (m_Slider.Value - 0.5f) * m_Slider.Size.X;
        m_Glow.Place = m_Slider.Node.Place + new Vector3(fromMiddle, 0, 0);
    }
}
