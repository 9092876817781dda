using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Loading window, open while the player waits to be let into a game or for a payment. He can close it.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "ShopLoading")]
public sealed class ShopLoading : BaseWnd
{
    [At("2")] private readonly PushButton m_Close = null!;

    /// <summary>Called when the player closes the window, but not when the client does.</summary>
    public Action? GivenUp { get; set; }

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent() =>
        m_Close.Clicked += () =>
        {
            ShutDown();
            GivenUp?.Invoke();
        };
}
