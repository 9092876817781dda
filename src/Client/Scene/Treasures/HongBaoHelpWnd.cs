using Dorvane.Engine.Layout;

namespace Dorvane.Client.Scene;

/// <summary>Explains how to get red packets.</summary>
[Layout("SceneRes/UI/", "HongBaoHelp")]
public sealed class HongBaoHelpWnd : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;
}
