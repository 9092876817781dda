/*
 * Checks the two queues that hand items from one thread to another: SafeArray, a ring of fixed
 * size, and SafeList, which is filled without asking for space.
 */
namespace Dorvane.Client.Tests;

public class QueueTests
{
    [Theory, InlineData(0, 8), InlineData(5, 8), InlineData(100, 128), InlineData(128, 128)]
    public void A_ring_has_a_power_of_two_and_keeps_one_slot_free(uint asked, uint size)
    {
        // Sizes round up to a power of two, with 8 for the smallest requests: 100 becomes 128, of
        // which 127 can be filled.
        var ring = new SafeArray<int>(asked);
        Assert.Equal(size, ring.ArraySize);

        var added = 0;
        for (; ring.HasSpace; added++)
            ring.AddItem(added);
        Assert.Equal((int)size - 1, added);

        Assert.Equal(0, ring.GetItem());
        Assert.True(ring.HasSpace);
    }

    [Fact]
    public async Task Two_threads_hand_over_everything_once_and_in_order()
    {
        const int count = 20_000;
        // With 16 slots for 20,000 items, the ring has to wrap round over a thousand times.
        var ring = new SafeArray<int>(16);
        var list = new SafeList<int>();
        var adding = Task.Run(() =>
        {
            for (var i = 0; i < count; i++)
            {
                while (!ring.HasSpace)
                    Thread.Yield();
                ring.AddItem(i);
                list.AddItem(i);
            }
        });

        for (var i = 0; i < count; i++)
        {
            // The other thread adds to the ring first and to the list second, so an item may be in
            // only one of them yet.
            while (!ring.HasItem || !list.HasItem)
                Thread.Yield();
            Assert.Equal((i, i), (ring.GetItem(), list.GetItem()));
        }
        await adding;
        Assert.False(ring.HasItem || list.HasItem);
        Assert.Equal(0u, ring.Count);
    }
}
