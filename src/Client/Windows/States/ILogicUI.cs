namespace Dorvane.Client.Windows;

/// <summary>What one state of the application shows. Made anew for every entry.</summary>
public interface ILogicUI
{
    /// <summary>False ends the application with a message.</summary>
    bool Init(ILogic logic, object? obj);

    void OnGUI(float delta)
    {
    }

    void Update(float delta);

    void Shutdown();
}
