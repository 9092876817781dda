namespace Dorvane.Client.Windows;

/// <summary>The rules of one state of the application. Made anew for every entry.</summary>
public interface ILogic
{
    /// <summary>False ends the application with a message.</summary>
    bool Init(ILogicUI logicUI, object? obj);

    void Update(float delta);

    /// <summary>After a lost link: the player is back, and still in this state.</summary>
    void Resume(object? obj)
    {
    }

    void Shutdown();
}
