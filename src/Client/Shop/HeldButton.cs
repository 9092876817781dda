using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>A button that goes on by itself while it is held: half a second after the press, then ten times a second.</summary>
public sealed class HeldButton
{
    private const double Patience = 0.5, Interval = 0.1;

    private double m_Time;
    private int m_Steps;

    public PushButton? Button { get; private set; }

    /// <summary>The press has done something already: letting go is no click.</summary>
    public bool HasStepped { get; private set; }

    public void Press(PushButton button) => (Button, m_Time, m_Steps, HasStepped) = (button, 0, 0, false);

    public void Release() => Button = null;

    /// <returns>How many steps are due.</returns>
    public int Step(double seconds)
    {
        if (Button is null)
            return 0;
        m_Time += seconds;
        // From the whole time, so that no part of a frame is lost.
        var all = Math.Max(0, (int)((m_Time - Patience + 1e-6) / Interval));
        var due = all - m_Steps;
        m_Steps = all;
        HasStepped |= due > 0;
        return due;
    }
}
