namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// A cell that rolls independently, like a small reel. It slows down and stops exactly at the wanted symbol when its
/// time is up, whatever the frame rate.
/// </summary>
public sealed class Trov_Card(Random chance)
{
    /// <summary>
    /// Number of animation frames of a symbol. In the first <see cref="Glints"/> of them light runs over it, the others
    /// show a gesture.
    /// </summary>
    public const int Frames = 41;
    public const int Glints = 10;

    private const float SymbolsASecond = 15;
    private const float Slowness = 0.45f;
    private const float BounceSeconds = 0.24f;
    private const float Bounce = 0.1f;
    private const float GlintSeconds = 0.1f;
    private const float GestureSeconds = 0.05f;

    /// <summary>The symbols in reverse order: the cell stops at the first one.</summary>
    private readonly Trov_CardType[] m_Drum = [.. Enumerable.Range(0, 64).Select(_ => AnyOf(chance))];

    /// <summary>Seconds until the cell stops; negative while it bounces afterwards.</summary>
    private float m_SecondsToStop = -BounceSeconds;

    /// <summary>Seconds for which the cell rolls altogether.</summary>
    private float m_RollSeconds = 1;

    /// <summary>Number of symbols that pass while the cell rolls.</summary>
    private int m_SymbolsToPass;

    /// <summary>Seconds since the symbol began to glint or to play its gesture.</summary>
    private float m_ActingTime = float.MaxValue;
    private bool m_IsGesture;

    /// <summary>The symbol that comes in from above, or that the cell has stopped at.</summary>
    public Trov_CardType Symbol => m_Drum[SymbolsLeft];

    /// <summary>The symbol that leaves the cell at the bottom while it rolls.</summary>
    public Trov_CardType Leaving => m_Drum[SymbolsLeft + 1];

    /// <summary>
    /// Height of the symbol above its resting position, in cells. Negative when it dips after landing.
    /// </summary>
    public float Y
    {
        get
        {
            if (IsRolling)
                return DistanceLeft - SymbolsLeft;
            if (m_SecondsToStop <= -BounceSeconds)
                return 0;
            return Bounce * MathF.Sin(MathF.PI * m_SecondsToStop / BounceSeconds);
        }
    }

    public bool IsRolling => m_SecondsToStop > 0;

    /// <summary>Index of the animation frame to show; -1 for the still picture.</summary>
    public int Frame
    {
        get
        {
            const int still = -1;
            if (m_IsGesture)
            {
                var isGestureOver = m_ActingTime >= (Frames - Glints) * GestureSeconds;
                return isGestureOver ? still : Glints + (int)(m_ActingTime / GestureSeconds);
            }
            var isGlintOver = m_ActingTime >= Glints * GlintSeconds;
            return isGlintOver ? still : (int)(m_ActingTime / GlintSeconds);
        }
    }

    /// <summary>Number of symbols that are still to come.</summary>
    private int SymbolsLeft => (int)DistanceLeft;

    /// <summary>Distance to the wanted symbol, in cells. It shrinks more and more slowly.</summary>
    private float DistanceLeft
    {
        get
        {
            var timeLeft = Math.Max(0, m_SecondsToStop / m_RollSeconds);
            // Falls from 1 at the start to 1 - Slowness at the stop.
            var slowdown = 1 - Slowness + Slowness * timeLeft;
            return m_SymbolsToPass * timeLeft * slowdown;
        }
    }

    public void ShowRandomAnim(Trov_CardType symbol, float seconds)
    {
        // Symbol depends on the fields that change below.
        var shown = Symbol;
        // Ends a gesture that is still running.
        m_ActingTime = float.MaxValue;
        m_RollSeconds = seconds;
        m_SecondsToStop = seconds;

        // The cell shows m_Drum[SymbolsLeft], and SymbolsLeft counts down from m_SymbolsToPass to 0. So the symbol that
        // is shown now is at m_SymbolsToPass, the wanted one at 0, and random ones are between them.
        var lastIndex = m_Drum.Length - 1;
        var wantedCount = (int)(seconds * SymbolsASecond);
        // One index after m_SymbolsToPass stays free, for the symbol that is just leaving the cell.
        m_SymbolsToPass = Math.Min(wantedCount, lastIndex - 1);
        for (var i = 1; i < m_SymbolsToPass; i++)
            m_Drum[i] = AnyOf(chance);
        m_Drum[m_SymbolsToPass] = shown;
        m_Drum[0] = symbol;
    }

    /// <summary>Stops at once at the wanted symbol.</summary>
    public void StopRandomAnim() => m_SecondsToStop = Math.Min(0, m_SecondsToStop);

    /// <summary>Lets light run over the symbol. Used while a single winning line is shown.</summary>
    public void ShowCharacterAnim1()
    {
        m_ActingTime = 0;
        m_IsGesture = false;
    }

    /// <summary>Plays the symbol's gesture after a win.</summary>
    public void ShowCharcterAnim()
    {
        m_ActingTime = 0;
        m_IsGesture = true;
    }

    public void Update(float delta)
    {
        m_SecondsToStop = Math.Max(-BounceSeconds, m_SecondsToStop - delta);
        m_ActingTime += delta;
    }

    private static Trov_CardType AnyOf(Random chance) => (Trov_CardType)chance.Next((int)Trov_CardType.Exit);
}
