namespace Dorvane.Client.Windows;

/// <summary>
/// The order in which windows cover each other. The value is added to the depth of every pane of a window.
/// </summary>
public enum PanleLayer
{
    None = 0,
    Normal = 10,
    NormalAdd = 50,
    MiniGame = 100,
    HorseLamp = 200,
    PopWnd = 300,
    PopWnd2 = 400,
    PopWnd3 = 500,
    PopWnd4 = 600,
    SystemTips = 700,
    LoadingUI = 800,
}
