using Dorvane.Engine.Layout;

namespace Dorvane.Client.Scene;

/// <summary>Where red packets come from.</summary>
[Layout("SceneRes/UI/", "HongBaoHelp")]
public sealed class HongBaoHelpWnd : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;
}
