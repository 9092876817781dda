namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// One cell of the reels. A column has four of them: three are visible, and the fourth, below them, fills the gap at
/// the top while the column runs.
/// </summary>
/// <param name="number">Number of the cell, counted from the top left, row by row.</param>
public sealed class Ploom_Card(int number, Random chance)
{
    public const int Count = OceanLine.Columns * (OceanLine.Rows + 1);
    public const float Width = 208;
    public const float Height = 160;

    /// <summary>Height of all four cells of a column: after this distance, a cell is back where it was.</summary>
    private const float Loop = (OceanLine.Rows + 1) * Height;
    private const float BottomY = -OceanLine.Rows * Height;
    private const float Speed = 5.2f * Loop;
    private const float SlowerBy = 1000;

    /// <summary>The cell is drawn moving at this fraction of its speed.</summary>
    private const float ShownFraction = 0.9f;

    private readonly int m_Column = number % OceanLine.Columns;
    private readonly int m_Row = number / OceanLine.Columns;

    /// <summary>The symbol that the cell is to stop at.</summary>
    private OceanSymbol m_Landing;

    /// <summary>Seconds until the cell begins to settle.</summary>
    private float m_SecondsToSettle;
    private float m_MoveSpeed;

    /// <summary>
    /// Distance that the cell has run in this spin at its full speed, not slowed down by <see cref="ShownFraction"/>.
    /// </summary>
    private float m_Run;

    /// <summary>Speed of the last movement, to the resting position; 0 before that begins.</summary>
    private float m_SettlingSpeed;

    /// <summary>True while the cell moves.</summary>
    private bool m_IsShowEnd;

    /// <summary>Vertical position relative to the top row; negative below it.</summary>
    public float Y { get; private set; } = -Height * (number / OceanLine.Columns);

    /// <summary>
    /// Vertical position at which the cell is drawn. A cell that has left the reels at the bottom is drawn at the top
    /// at once; Y follows only in a later frame.
    /// </summary>
    public float SeenY => Y < BottomY ? Y + Loop : Y;

    public OceanSymbol Symbol { get; private set; } =
        AnyOf(chance, number < OceanLine.Cells ? OceanSymbol.BONUS : OceanSymbol.WILD);

    private float RestingY => -Height * m_Row;

    private bool IsBuffer => m_Row == OceanLine.Rows;

    /// <summary>
    /// Distance down to the cell's resting position. A cell already below it leaves the reels at the bottom and comes
    /// back from the top.
    /// </summary>
    private float DistanceHome
    {
        get
        {
            var distance = Y - RestingY;
            return distance < 0 ? distance + Loop : distance;
        }
    }

    /// <summary>Starts the cell. Columns further right run longer.</summary>
    public void ShowSpin(OceanSymbol symbol, float seconds)
    {
        m_Landing = symbol;
        m_IsShowEnd = true;
        m_SettlingSpeed = 0;
        m_Run = 0;
        m_SecondsToSettle = seconds + 0.07f + 0.4f * m_Column;
        m_MoveSpeed = Speed;
    }

    /// <summary>Stops at once at the wanted symbol.</summary>
    public void StopSpin()
    {
        m_SecondsToSettle = 0;
        m_SettlingSpeed = 0;
        m_IsShowEnd = false;
        Y = RestingY;
        ShowLandingSymbol();
    }

    public void Update(float delta)
    {
        if (!m_IsShowEnd)
            return;
        if (m_SecondsToSettle > 0)
        {
            m_SecondsToSettle -= delta;
            Run(delta);
            return;
        }
        if (m_SettlingSpeed == 0)
            BeginToSettle();
        Settle(delta);
    }

    private static OceanSymbol AnyOf(Random chance, OceanSymbol last) => (OceanSymbol)chance.Next(1, (int)last + 1);

    private void Run(float delta)
    {
        while (Y <= BottomY - 5)
        {
            // The cell has left the reels at the bottom, and comes back from the top. After two loops, it brings the
            // wanted symbol.
            Y += Loop;
            if (IsBuffer)
                Symbol = AnyOf(chance, OceanSymbol.WILD);
            else if (m_Run >= 2 * Loop)
                ShowLandingSymbol();
        }
        // Columns further right slow down later.
        var loopsAtFullSpeed = m_Column + 4;
        if (m_Run >= Loop * loopsAtFullSpeed)
            m_MoveSpeed = Speed - SlowerBy;
        Y -= m_MoveSpeed * delta * ShownFraction;
        m_Run += m_MoveSpeed * delta;
    }

    /// <summary>Starts the last movement, down to the cell's resting position.</summary>
    private void BeginToSettle()
    {
        while (Y < BottomY)
            Y += Loop;
        var seconds = 0.3f + 0.03f * m_Column;
        m_SettlingSpeed = DistanceHome / seconds;
        ShowLandingSymbol();
    }

    private void Settle(float delta)
    {
        var distanceLeft = DistanceHome - m_SettlingSpeed * delta;
        if (distanceLeft <= 0.01f)
        {
            Y = RestingY;
            m_IsShowEnd = false;
            return;
        }
        Y = RestingY + distanceLeft;
        if (Y > BottomY + Loop)
            Y -= Loop;
    }

    /// <summary>Shows the symbol that the cell stops at. The fourth cell of a column has none.</summary>
    private void ShowLandingSymbol()
    {
        if (!IsBuffer)
            Symbol = m_Landing;
    }
}
