using System.Xml.Linq;
using Dorvane.Client.Tests.Config;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Tests.Look;

public class TablePicturesTests
{
    // Attributes whose values lack the picture's folder: the fish pool's windows add "Pool/".
    private static readonly string[] m_Later = ["FeedIcon", "SellIcon"];

    [Fact]
    public void Every_room_finds_its_background() =>
        Assert.All(ShippedTables.FishConfig().m_TableInfo.m_TableConfig.Values, room =>
        {
            using var picture = TestClient.Assets.Open($"SceneRes/BackImages/{room.cMapName}.jpg");
            Assert.True(picture is not null, $"{room.TableName}: {room.cMapName}");
        });

    // An item that a fish carries is shown by the picture named after the item's ID, so each item needs one.
    [Fact]
    public void Every_item_is_drawn_under_its_number()
    {
        var gallery = new Gallery(TestClient.Assets);
        Assert.All(ShippedTables.FishConfig().m_ItemInfo.m_ItemMap, item =>
            Assert.True(gallery.Has($"{item.Key}"), item.Value.ItemName)
        );
    }

    [Fact]
    public void Every_picture_that_a_table_names_is_drawn()
    {
        var gallery = new Gallery(TestClient.Assets);
        var named =
            from file in Directory.EnumerateFiles(
                Path.Combine(TestClient.Artifacts, "../assets/GlobalRes/FishConfig"),
                "*.xml"
            )
            from attribute in XDocument.Load(file).Descendants().Attributes()
            let name = attribute.Name.LocalName
            where (name.EndsWith("Icon", StringComparison.Ordinal) || name == "PicName") && !m_Later.Contains(name)
            select attribute.Value;
        var names = named.Distinct().ToList();
        Assert.Contains("item_title", names);
        Assert.All(names, name => Assert.True(gallery.Has(name), name));
    }
}
