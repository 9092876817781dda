using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Shown while a table or a payment is waited for. The player may close it.</summary>
[Layout("ExtraRes/UI/Predab/", "ShopLoading")]
public sealed class ShopLoading : BaseWnd
{
    [At("2")] private readonly PushButton m_Close = null!;

    /// <summary>The player closes it. It also closes by itself, which is none of his wishes.</summary>
    public Action? GivenUp { get; set; }

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent() => m_Close.Clicked += () =>
    {
        ShutDown();
        GivenUp?.Invoke();
    };
}
