using Dorvane.Engine.Headless;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class FirstSteps : Sample
{
    public FirstSteps()
    {
        Scene("FirstSteps1", () => Lead());
        Scene("FirstSteps2", () => Lead("Begin/Continue"));
        Scene("FirstSteps3", () => Lead("Begin/Continue", "EnterRoomList/Button"));
        Scene("FirstSteps4", () => Lead("Begin/Continue", "EnterRoomList/Button", "EnterRoom/Button"));
    }

    /// <summary>
    /// Starts the tutorial in the lobby, and presses these buttons of it. After three of them, the player is in a fish
    /// room.
    /// </summary>
    private static void Lead(params string[] pressed)
    {
        var manager = TutorialManager.Instance;
        Lobby.Enter(null);
        manager.Begin();
        manager.curScene = ETutorialScene.Hall;
        var player = new TestStage(RunningClient.Current.Stage);
        player.Step(1.5f);
        foreach (var button in pressed)
        {
            player.Tap(button);
            player.Step(0.5f);
        }
        if (pressed.Length < 3)
            return;
        FishRoom.ShowSeats();
        manager.curScene = ETutorialScene.Game;
    }
}
