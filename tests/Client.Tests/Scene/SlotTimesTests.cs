using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public class SlotTimesTests
{
    /// <summary>
    /// A player may use a skill again at the very moment it is ready. It must not stay ready while it cools down again.
    /// </summary>
    [Theory, InlineData(20), InlineData(60), InlineData(144)]
    public void A_cool_down_that_begins_as_the_last_one_ends_closes_the_slot(int frames)
    {
        var slots = new SlotTimes();
        slots.SetOpen(0, true);
        for (var use = 0; use < 2; use++)
        {
            slots.PlayCD(4, 0);
            for (var i = 1; i < 4 * frames; i++)
            {
                slots.Update(1f / frames);
                Assert.False(slots.IsReady(0));
            }
            slots.Update(1f / frames);
            Assert.True(slots.IsReady(0));
        }
    }
}
