using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Gems;

/// <summary>Cells that are cleared together: a connected group of equal gems, or all keys on the board.</summary>
public sealed record LineDiamond(DiamondType m_BoxType, IReadOnlyList<DiamondPos> m_Positionlist);
