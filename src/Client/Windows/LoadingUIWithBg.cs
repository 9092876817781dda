using Dorvane.Engine.Layout;

namespace Dorvane.Client.Windows;

/// <summary>Covers the screen while the player changes to another room.</summary>
[Layout("ExtraRes/UI/Predab/", "LoadingUIWithBg")]
public sealed class LoadingUIWithBg : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.LoadingUI;
}
