/*
 * Shows the pool's help as a popup whose content comes from its layout; the code binds only the
 * close button.
 */
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The help window of the fish pool.</summary>
[Layout("TamselRes/Prefab/", "TamselHelp")]
public sealed class TamselHelp : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override void InitAndBindEvent() => m_BaseWndObject!.OnClick("Center/CloseBtn", OnClose);
}
