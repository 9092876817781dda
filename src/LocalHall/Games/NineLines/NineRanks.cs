using Dorvane.Client.Games.NineLines;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>The greatest wins at the nine-line slot. Their kinds are its awards.</summary>
internal sealed class NineRanks : SlotRanks
{
    protected override ushort UsualKind => (ushort)Trov_Award.FiveInARow;
}
