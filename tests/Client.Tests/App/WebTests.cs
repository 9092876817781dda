/*
 * Checks what the client accepts from the web: messages of a page shown in the web view, and
 * pictures fetched by address. The network is scripted, so a test sets the next answer, requests
 * the picture and steps the client until the answer has been handled. What counts is the picture
 * on the Photo widget and the file left on disk.
 */
using Dorvane.Client.Config;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.App;

public class WebTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Theory]
    [InlineData("https://hall.example/shop?x=1", true)]
    [InlineData("https://hall.example.evil.example/shop", false)]
    [InlineData("http://hall.example/shop", false)]
    [InlineData("javascript:alert(1)", false)]
    public void Only_pages_of_our_own_site_may_buy(string page, bool mayBuy)
    {
        // The second page begins with the same text as the site but belongs to another host, and
        // the third differs only in its scheme, so comparing the start of the text wouldn't do.
        ServerSetting.Instance.Website_Original = "https://hall.example";
        WebView.Instance.OnPageMessage(page, "shopHongBao");
        Assert.Equal(mayBuy, m_Client.Host.Lines.Contains("shopHongBao"));
    }

    [Fact]
    public void An_error_page_is_never_kept_as_a_picture()
    {
        var web = (ScriptedWeb)m_Client.Host.Web;
        web.Answer = _ => new("<html>Sorry</html>"u8.ToArray());
        var photo = new Node("Photo", m_Client.Stage.Windows).Add(new Photo { Size = new(64) });

        const string address = "https://hall.example/face.png";
        WebPictures.GetTextrueByUrl(address, photo);
        m_Client.Step(3);
        Assert.Null(photo.Picture);
        Assert.False(File.Exists(RuntimeInfo.Instance.GetLocalImagePath("face.png")));
        // A damaged file doesn't hide the picture forever either: it is downloaded again.
        File.WriteAllText(RuntimeInfo.Instance.GetLocalImagePath("face.png"), "<html>");

        var picture = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg=="
        );
        web.Answer = _ => new(picture);
        WebPictures.GetTextrueByUrl(address, photo);
        m_Client.Step(3);
        Assert.NotNull(photo.Picture);

        // From now on the saved file is used, even without a network.
        web.Answer = _ => WebReply.Failed("no network");
        // Emptied first, so that the picture found below can only come from this last request and
        // not from the one before.
        photo.Picture = null;
        WebPictures.GetTextrueByUrl(address, photo);
        m_Client.Step(3);
        Assert.NotNull(photo.Picture);
    }
}
