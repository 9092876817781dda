/*
 * Runs LayoutCheck over each type in the assembly of BaseWnd that has a LayoutAttribute, and
 * expects no complaint. WindowPicturesTests takes its windows from the same list, so a type
 * without the attribute is missing from both tests.
 */
using System.Reflection;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests;
using Dorvane.Engine.Layout;

namespace Dorvane.Desktop.Tests;

public class WindowLayoutTests
{
    /// <summary>All classes that have a layout.</summary>
    public static IEnumerable<Type> All =>
        typeof(BaseWnd).Assembly.GetTypes().Where(type => type.GetCustomAttribute<LayoutAttribute>() is not null);

    [Fact]
    public void Every_window_finds_in_its_layout_what_it_looks_for()
    {
        using var client = new TestClient().ToLogOn();
        var check = new LayoutCheck(ResManager.Instance.Layouts, client.Stage.Gallery);
        Assert.Empty(All.SelectMany(check.Of));
    }
}
