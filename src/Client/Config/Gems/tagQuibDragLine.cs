namespace Dorvane.Client.Config;

/// <summary>A way for the bonus ball to the target LineID, which pays percent of what the player holds.</summary>
public sealed record tagQuibDragLine(sbyte LineID, uint percent, float gravityScale, float StartForce, IReadOnlyList<tagLinePosForce> m_ForceList);
