namespace Dorvane.Client.Config;

/// <summary>
/// A path of the bonus ball to the target LineID, which pays a percentage (percent) of the gold that the player has won
/// in the game so far.
/// </summary>
public sealed record tagQuibDragLine(
    sbyte LineID,
    uint percent,
    float gravityScale,
    float StartForce,
    IReadOnlyList<tagLinePosForce> m_ForceList
);
