using Dorvane.Client.LogOn;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>Building blocks that many windows share.</summary>
public sealed class KitTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient(language: "ChineseSimplified").ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_tab_shows_its_page_and_itself_and_tells_only_of_a_change()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        var window = Read(
            """
            <node size="900x500">
              <node name="Tabs"><button name="Gold" sprite="pearl0" size="100x40" at="-200,0"/><tab name="Gems" at="0,0"/><touch name="Log" size="100x40" at="200,0"><sprite name="Choose"/><sprite name="Normal"/></touch></node>
              <node name="0"/><node name="1"/><node name="2"/>
            </node>
            """
        );
        // The strip mixes three kinds of head: a button with a numbered sprite, a tab, and a touch
        // area with two marks. Tabs must handle each in its own way.
        var strip = window.At("Tabs");
        var changes = new List<int>();
        var tabs = new Tabs(strip.Children, window.At("0"), window.At("1"), window.At("2"));
        tabs.Changed += changes.Add;
        // Head 0 is chosen here. A chosen button has pearl0 and another one pearl1, a chosen tab
        // has "tab-on", and a chosen touch area shows Choose instead of Normal.
        Assert.Equal("0 pearl0 tab Normal", Look());

        m_Client.Player.Tap("Tabs/Gems");
        // The second tap hits the head that is already chosen, so it must add nothing to changes.
        m_Client.Player.Tap("Tabs/Gems");
        Assert.Equal("1 pearl1 tab-on Normal", Look());
        m_Client.Player.Tap("Tabs/Log");
        Assert.Equal("2 pearl1 tab Choose", Look());
        Assert.Equal([1, 2], changes);

        // Page 0 shows again, but its button now has pearl1: IsOneChosen swaps the meaning of the
        // two sprites.
        _ = new Tabs(strip.Children, window.At("0"), window.At("1"), window.At("2")) { IsOneChosen = true };
        Assert.Equal("0 pearl1 tab Normal", Look());

        // Single throws unless exactly one page and one mark are shown, so each call also checks
        // that no two are visible together. Skip(1) passes over the strip itself.
        string Look() =>
            string.Join(
                ' ',
                window.Children.Skip(1).Single(page => page.Shown).Name,
                strip[0].Need<PushButton>().Look,
                strip[1].Need<PushButton>().Look,
                strip[2].Children.Single(mark => mark.Shown).Name
            );
    }

    /// <summary>
    /// OfType drops a missing picture and Distinct merges a shared one, so either lowers the count
    /// below 24.
    /// </summary>
    [Fact]
    public void Each_built_in_face_has_a_picture_of_its_own() =>
        Assert.Equal(
            24,
            Enumerable.Range(0, 24).Select(static face => Faces.Of((uint)face)).OfType<Picture>().Distinct().Count()
        );

    [Fact]
    public void A_players_own_picture_takes_its_stand_ins_place_but_never_another_players()
    {
        // An ID above 23, so no built-in picture belongs to it. The file's name joins the user and
        // this ID.
        const uint own = 900;
        var photo = new Node("Face", m_Client.Stage.Windows).Add(new Photo());
        Assert.True(
            LocalFile.TryWrite(
                RuntimeInfo.Instance.GetLocalImagePath($"7_{own}.jpg"),
                Convert.FromBase64String(
                    "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg=="
                )
            )
        );

        Faces.Show(photo, own, user: 7);
        Assert.Same(Faces.Of(Faces.Unknown), photo.Picture);
        m_Client.Step(2);
        Assert.Equal($"7_{own}.jpg", photo.Picture!.Name);

        // The row is reused for another player before the first player's picture has loaded.
        Faces.Show(photo, own, user: 7);
        Faces.Show(photo, own, user: 8);
        m_Client.Step(2);
        Assert.Same(Faces.Of(Faces.Unknown), photo.Picture);
    }

    /// <summary>
    /// Puts a copy of the layout under the stage's windows, where the player's taps find it by its
    /// path.
    /// </summary>
    private Node Read(string layout) =>
        ResManager
            .Instance.Layouts.Read(new MemoryStream(System.Text.Encoding.UTF8.GetBytes(layout)), "Kit")
            .CopyUnder(m_Client.Stage.Windows);
}
