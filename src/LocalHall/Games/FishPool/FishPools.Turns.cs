namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>How often players may steal and clean.</summary>
public sealed partial class FishPools
{
    /// <summary>How often a player has stolen and cleaned today, and when he last did.</summary>
    private (uint Used, ulong Time) TurnsOf(Player player)
    {
        var used = player.Today<Turns>().Sum;
        var time = ActedAt(BoxOf(player.ID));
        return (used, (ulong)time);
    }

    /// <summary>
    /// When a pool's owner last stole or cleaned. 0 if that lies in the future: the machine's clock was ahead, and he
    /// shall not have to wait for that.
    /// </summary>
    private long ActedAt(PoolBox box) => box.ActedAt > Hall.Now ? 0 : box.ActedAt;

    private bool UseTurn(Player player)
    {
        var turns = player.Today<Turns>();
        var box = BoxOf(player.ID);
        var isTooSoon = Hall.Now - ActedAt(box) < Rules.ActionTime;
        if (isTooSoon || turns.Sum >= Rules.ActionCount)
            return false;
        turns.Sum++;
        box.ActedAt = Hall.Now;
        return true;
    }

    private sealed class Turns
    {
        /// <summary>How often the player has stolen and cleaned.</summary>
        public uint Sum { get; set; }

        /// <summary>Thefts from the player's own pool.</summary>
        public int Thefts { get; set; }

        /// <summary>Visits of regulars to the player's pool.</summary>
        public int Visits { get; set; }
    }
}
