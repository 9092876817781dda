namespace Dorvane.Client.Core;

/// <summary>The rules of one state of the application. Made anew for every entry.</summary>
public interface ILogic
{
    /// <summary>False ends the application with a message.</summary>
    bool Init(ILogicUI logicUI, object? obj);

    void Update(float delta);

    void Shutdown();
}
