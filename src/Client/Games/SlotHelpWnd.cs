using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>
/// A slot's help window, in pages. The payouts come from the configuration table that the hall uses, too.
/// </summary>
public abstract class SlotHelpWnd : BaseWnd
{
    [At("Pages")] private readonly Node m_Pages = null!;
    [At("Page")] private readonly Label m_Page = null!;
    [At("Left")] private readonly PushButton m_Left = null!;
    [At("Right")] private readonly PushButton m_Right = null!;

    protected override bool IsPopUp => true;

    /// <summary>
    /// Reads the hall's odds, which are in one table for all games; null if there is no configuration file.
    /// </summary>
    internal static XElement? ReadOdds()
    {
        const string folder = "GlobalRes/ServerSetting/";
        var tables = ResManager.Instance.LoadObject<TextAsset>("FishConfig", folder, ResType.GlobalRes);
        return tables is null ? null : FishConfig.Decrypt(tables).Child("HallOdds");
    }

    protected override void InitAndBindEvent()
    {
        var pages = new HelpPages(m_Pages.Children, m_Page, m_Left.Node);
        m_Left.Clicked += pages.Previous;
        m_Right.Clicked += pages.Next;
        if (ReadOdds() is { } odds)
            ShowPays(m_Pages, odds);
    }

    /// <param name="odds">The odds of all games, as <see cref="ReadOdds"/> returns them.</param>
    protected abstract void ShowPays(Node pages, XElement odds);
}
