/*
 * Checks how the settings are computed and vetted when the balance table is read. The tests start
 * from the shipped table and change only the part they are about, or fill a setting by hand, so
 * the expected numbers can be worked out from the test itself.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public class BalanceTests
{
    private readonly XElement m_Config = ShippedTables.Balance();

    [Fact]
    public void A_full_gauge_is_what_the_cannons_laser_brings_on_average_times_its_ratio()
    {
        // maxcount is the weight of a fish: 4 of 10 and 1 of 40 make 80 for 5 fish, or 16 each.
        // Without the weights the average would be 25.
        m_Config
            .Element("Fish")!
            .ReplaceNodes(
                XElement.Parse("""<Fish id="0" value="10" maxcount="4" name="" declare="" Music="-1" />"""),
                XElement.Parse("""<Fish id="1" value="40" maxcount="1" name="" declare="" Music="-1" />""")
            );
        var laser = m_Config.Element("Energy")!.Elements().First();
        laser.SetAttributeValue("mincatch", "2");
        laser.SetAttributeValue("maxcatch", "4");
        laser.SetAttributeValue("revise", "5");
        laser.SetAttributeValue("energyratio", "1.5");

        var launchers = new LauncherSetting();
        launchers.Read(m_Config);

        // On average 3 fish are caught, each worth 80 / 5. Adding 5 makes 53, and 1.5 times that is 79.5, which is
        // rounded down.
        Assert.Equal(79, launchers.LauncherDataList[0].Energy);
    }

    [Fact]
    public void Fish_are_sorted_by_what_they_are_worth_and_worthless_ones_left_out()
    {
        // The second fish has no Gold, so it counts as worthless and is dropped. The others come
        // out from the lowest to the highest.
        var fish = new FishSetting
        {
            FishDataList = [new() { ID = 0, Gold = 9 }, new() { ID = 1 }, new() { ID = 2, Gold = 3 }],
        };
        fish.SortByGold();
        Assert.Equal([new(2, 2, 3), new(0, 0, 9)], fish.SortFishList);
    }

    /// <summary>
    /// The shipped table already has a fish 0, the second row has an ID that is refused, and the
    /// third lacks its name attribute.
    /// </summary>
    [Theory]
    [InlineData("""<Fish id="0" name="" declare="" Music="-1" />""", "Exist the same fish id:0")]
    [InlineData("""<Fish id="77" name="" declare="" Music="-1" />""", "Fish has the id 77")]
    [InlineData("""<Fish id="30" declare="" Music="-1" />""", "name")]
    public void A_wrong_fish_is_named_in_the_fault(string fish, string named)
    {
        m_Config.Element("Fish")!.Add(XElement.Parse(fish));
        Assert.Contains(named, Assert.Throws<ConfigFault>(() => new FishSetting().Read(m_Config)).Message);
    }
}
