using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Gems;

/// <summary>Cells that go together: a group of equal gems, or all keys of the board.</summary>
public sealed record LineDiamond(DiamondType m_BoxType, IReadOnlyList<DiamondPos> m_Positionlist);
