/*
 * Opens the window when it is first to be shown; while it is open, further calls only move it to
 * another depth, and hiding shuts it down.
 */
using Dorvane.Engine.Layout;

namespace Dorvane.Client.Windows;

/// <summary>Darkens everything below a given depth and blocks its touches.</summary>
[Layout("ExtraRes/UI/Predab/", "MaskTextTure")]
public sealed class Mask : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.None;

    public void Show(bool isShown, int depth)
    {
        if (!isShown)
        {
            ShutDown();
            return;
        }
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        m_BaseWndObject?.Pane?.Depth = depth;
    }
}
