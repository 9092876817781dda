/*
 * Plays a timed show on a node that stays hidden between shows. Begin sets the car's picture,
 * light colour and rate, then runs Drive as a routine on the stage's schedule; Drive hides the
 * node at its end, and Stop cuts it short. Confetti runs beside this: Step advances a clock that
 * Drive resets, and draws on a sheet under a separate node, so the confetti can outlast the drive.
 */
using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// Shows the car that has won: it drives in over the lagoon, stops for a moment in bright light, and drives off.
/// </summary>
public sealed class CarParade
{
    private const float ComeSeconds = 0.55f;
    private const float StaySeconds = 1.5f;
    private const float GoSeconds = 0.45f;
    /// <summary>
    /// So large that adding a frame's seconds leaves it unchanged, as the sum rounds back to
    /// float.MaxValue. The clock thus stands still until Drive sets it to 0.
    /// </summary>
    private const float NotThrown = float.MaxValue;

    private static readonly Vector3 m_OffScreen = new(1000, 0, 0);

    private readonly Node m_Node;
    [At("Shine")] private readonly Node m_Shine = null!;
    [At("Car")] private readonly Sprite m_Car = null!;
    [At("Rate")] private readonly Label m_Rate = null!;
    private readonly Stamps m_Sheet;
    private readonly Confetti m_Confetti;
    private Routine? m_Drive;

    /// <summary>Seconds since the confetti was thrown; <see cref="NotThrown"/> before that.</summary>
    private float m_ConfettiSeconds;
    private bool m_IsCheered;

    public CarParade(Node node, Node paper)
    {
        m_Node = node;
        Lookup.Bind(this, node);
        m_Sheet = paper.Add(new Stamps());
        m_Confetti = new(m_Sheet, node.Stage!.Gallery);
        node.Shown = false;
    }

    /// <summary>
    /// True from Begin until Drive ends, after 0.55 + 1.5 + 0.45 = 2.5 seconds, or until Stop.
    /// </summary>
    public bool IsDriving => m_Node.Shown;

    /// <param name="isCheered">Whether confetti falls, for a player who has won.</param>
    public void Begin(tagCarType car, bool isCheered)
    {
        // Ends an earlier drive first: its last step would otherwise hide the node in the middle
        // of this one.
        Stop();
        m_IsCheered = isCheered;
        m_Car.Name = $"Cars/{car.TypeID}";
        foreach (var light in m_Shine.All<Sprite>())
            light.Colour = CarTrack.Signal(car.TypeID);
        m_Rate.Text = "x" + car.RateValue.ToString(CultureInfo.InvariantCulture);
        m_Node.Shown = true;
        m_Drive = m_Node.Stage!.Schedule.Run(m_Node, Drive());
    }

    public void Stop()
    {
        m_Drive?.Stop();
        m_Node.Shown = false;
        m_IsCheered = false;
    }

    public void Step(float seconds)
    {
        // Clears even when no confetti falls, so that the last stamps vanish once Stop has reset
        // m_IsCheered.
        m_Sheet.Clear();
        m_ConfettiSeconds += seconds;
        if (m_IsCheered)
            m_Confetti.Show(m_ConfettiSeconds);
    }

    private IEnumerable<Wait> Drive()
    {
        var motions = m_Node.Stage!.Motions;
        motions.Place(m_Car.Node, -m_OffScreen, Vector3.Zero, ComeSeconds, new(Ease.Out));
        motions.Alpha(m_Shine, 0, 1, ComeSeconds);
        m_Rate.Node.Shown = false;
        // Discards the time counted since the last parade, so that the confetti waits until the
        // car has arrived.
        m_ConfettiSeconds = NotThrown;
        yield return Wait.Seconds(ComeSeconds);

        m_ConfettiSeconds = 0;
        m_Rate.Node.Shown = true;
        motions.Scale(m_Rate.Node, new(0.3f), Vector3.One, 0.5f, new(Ease.Spring));
        motions.Scale(m_Car.Node, new(1.2f, 0.85f, 1), Vector3.One, 0.5f, new(Ease.Spring));
        yield return Wait.Seconds(StaySeconds);

        m_Rate.Node.Shown = false;
        motions.Place(m_Car.Node, null, m_OffScreen, GoSeconds, new(Ease.In));
        motions.Alpha(m_Shine, 1, 0, GoSeconds);
        yield return Wait.Seconds(GoSeconds);

        m_Node.Shown = false;
    }
}
