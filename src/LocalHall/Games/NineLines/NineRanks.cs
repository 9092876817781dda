using Dorvane.Client.Games.NineLines;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>The day's greatest wins at the nine-line slot. The kind of a win is a <see cref="Trov_Award"/>.</summary>
internal sealed class NineRanks : SlotRanks
{
    protected override ushort UsualKind => (ushort)Trov_Award.FiveInARow;
}
