using System.Xml.Linq;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Tests.Look;

public class TablePicturesTests
{
    // These come with their own games.
    private static readonly string[] m_Later = ["FeedIcon", "SellIcon"];

    [Fact]
    public void Every_picture_that_a_table_names_is_drawn()
    {
        var gallery = new Gallery(new FolderAssets(Path.Combine(TestClient.Artifacts, "baked")));
        var named = from file in Directory.EnumerateFiles(Path.Combine(TestClient.Artifacts, "../assets/GlobalRes/FishConfig"), "*.xml")
                    from attribute in XDocument.Load(file).Descendants().Attributes()
                    let name = attribute.Name.LocalName
                    where (name.EndsWith("Icon", StringComparison.Ordinal) || name == "PicName") && !m_Later.Contains(name)
                    select attribute.Value;
        var names = named.Distinct().ToList();
        Assert.Contains("item_title", names);
        Assert.All(names, name => Assert.True(gallery.Has(name), name));
    }
}
