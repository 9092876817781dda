/*
 * Loads the background effects of the rooms 0 to 4, and checks that scenery appears without a new
 * line from the host and is gone after clearing.
 */
using Dorvane.Client.Scene;

namespace Dorvane.Client.Tests;

public class BackgroundTests
{
    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Every_room_has_what_the_table_of_its_background_names(byte room)
    {
        using var client = new TestClient().ToLogOn();
        var effects = new SceneEffectMgr();
        // Starting the client may have written lines already, so only later ones count.
        var lines = client.Host.Lines.Count;
        var things = client.Stage.World.All<Scenery>().Count();

        effects.LoadBackEffect(room);
        client.Step();
        Assert.True(client.Stage.World.All<Scenery>().Count() > things);
        Assert.Empty(client.Host.Lines.Skip(lines));

        effects.ClearBackEffect();
        Assert.Equal(things, client.Stage.World.All<Scenery>().Count());
    }
}
