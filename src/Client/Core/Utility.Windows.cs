using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

public static partial class Utility
{
    /// <summary>Lifts a whole window by a layer, hidden panes too. Once for each instance: the layer is added.</summary>
    public static void SetPanelLayer(Node go, PanleLayer layer)
    {
        foreach (var pane in go.All<Pane>())
            pane.Depth += (int)layer;
    }
}
