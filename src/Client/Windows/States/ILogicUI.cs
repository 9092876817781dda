namespace Dorvane.Client.Windows;

/// <summary>
/// The user interface of one state of the application. A new instance is created each time the state is entered.
/// </summary>
public interface ILogicUI
{
    /// <summary>
    /// Builds the user interface. If this returns false, the client shows an error message and closes.
    /// </summary>
    bool Init(ILogic logic, object? obj);

    void OnGUI(float delta) { }

    void Update(float delta);

    void Shutdown();
}
