/*
 * Checks setting, clearing and reading single states in a set of 256.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.int256Function;

namespace Dorvane.Client.Tests.Net.Commands;

public class StateSetTests
{
    [Fact]
    public void States_are_set_and_cleared_one_by_one_and_go_round_at_256()
    {
        var set = new int256();
        SetBitStates(set, 9, true);
        SetBitStates(set, 10, true);
        SetBitStates(set, 10, false);
        // Clearing a state twice must leave it off; merely flipping the bit would turn it on
        // again.
        SetBitStates(set, 10, false);

        // Index 265 reads the same bit as 9, because 265 - 256 = 9.
        Assert.Equal([9u, 265], Enumerable.Range(0, 300).Select(n => (uint)n).Where(n => GetBitStates(set, n)));
    }
}
