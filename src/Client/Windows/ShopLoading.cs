using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Shown while a table or a payment is waited for. The player may close it.</summary>
[Layout("ExtraRes/UI/Predab/", "ShopLoading")]
public sealed class ShopLoading : BaseWnd
{
    [At("2")] private readonly PushButton m_Close = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent() => m_Close.Clicked += () => GlobalHallUIMgr.Instance.CloserShopLoading();
}
