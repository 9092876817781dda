using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Explains the points that a partner's site credits as prizes, with two pictures on each page. This window is never
/// opened.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ZelkoHelp")]
public sealed class ZelkoHelp : BaseWnd
{
    private const int PicturesOnPage = 2;

    [At("0")] private readonly PushButton m_Close = null!;
    [At("1")] private readonly PushButton m_Next = null!;
    [At("2")] private readonly PushButton m_Previous = null!;
    [At("3")] private readonly Node m_Pages = null!;
    private int m_Page;

    protected override PanleLayer Layer => PanleLayer.PopWnd4;

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Next.Clicked += () => ShowPage(m_Page + 1);
        m_Previous.Clicked += () => ShowPage(m_Page - 1);
        ShowPage(0);
    }

    /// <summary>Shows a page. The first page follows the last one, and the last one precedes the first.</summary>
    private void ShowPage(int page)
    {
        var count = Math.Max(1, m_Pages.Children.Count / PicturesOnPage);
        m_Page = (page + count) % count;
        for (var i = 0; i < m_Pages.Children.Count; i++)
            m_Pages[i].Shown = i / PicturesOnPage == m_Page;
    }
}
