using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

/// <summary>The running fish scene, while there is one.</summary>
public sealed partial class SceneRuntime
{
    public static SceneRuntime? Instance => null;

    public static SceneLogic? SceneLogic => null;

    public static int FishNum => 0;

    /// <summary>A press on a window's widget is under way: the cannon must not take it for a shot.</summary>
    public static bool ms_HandleClickEvent
    {
        get => RunningClient.Current.Get<Presses>().IsOnWindow;
        set => RunningClient.Current.Get<Presses>().IsOnWindow = value;
    }

    /// <summary>Asks the server for the state of the table again.</summary>
    public static void RefreshScene()
    {
    }

    private sealed class Presses
    {
        public bool IsOnWindow;
    }
}
