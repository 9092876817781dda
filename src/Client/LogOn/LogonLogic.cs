using Dorvane.Client.App;

namespace Dorvane.Client.LogOn;

public sealed class LogonLogic : ILogic
{
    public bool Init(ILogicUI logicUI, object? obj) => true;

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
    }
}
