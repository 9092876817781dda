using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>What the symbols pay, and what else can happen.</summary>
[Layout("PloomRes/Prefab/", "Ploom_Help")]
public sealed class Ploom_Help : BaseWnd
{
    [At("Pages")] private readonly Node m_Pages = null!;
    [At("Page")] private readonly Label m_Page = null!;
    [At("Left")] private readonly PushButton m_Left = null!;
    [At("Right")] private readonly PushButton m_Right = null!;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        var pages = new HelpPages(m_Pages.Children, m_Page);
        m_Left.Clicked += pages.Previous;
        m_Right.Clicked += pages.Next;
        if (ResManager.Instance.LoadObject<TextAsset>("FishConfig", "GlobalRes/ServerSetting/", ResType.GlobalRes) is not { } tables)
            return;
        var pays = new OceanPays(FishConfig.Decrypt(tables).Child("HallOdds"));
        for (var symbol = OceanSymbol.haixing; symbol <= OceanSymbol.WILD; symbol++)
            m_BaseWndObject!.SetText($"Pages/0/{symbol}/Label", string.Join('\n', Enumerable.Range(2, 4).Reverse()
                .Where(length => pays.Of(symbol, length) > 0).Select(length => $"{length}  [FFD24A]x{pays.Of(symbol, length)}[-]")));
    }
}
