namespace Dorvane.Client.Windows;

/// <summary>
/// The logic of one state of the application. A new instance is created each time the state is entered.
/// </summary>
public interface ILogic
{
    /// <summary>Starts the state. If this returns false, the client shows an error message and closes.</summary>
    bool Init(ILogicUI logicUI, object? obj);

    void Update(float delta);

    /// <summary>
    /// Continues this state after a reconnect. <paramref name="obj"/> is the player's seat, if the hall has kept one;
    /// otherwise null.
    /// </summary>
    void Resume(object? obj) { }

    void Shutdown();
}
