using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>Looks for a newer version. None is looked for yet: the screen is shown for a moment.</summary>
public sealed class UpdateLogic : ILogic
{
    private float m_Seconds = 1;

    public bool Init(ILogicUI logicUI, object? obj) => true;

    public void Update(float delta)
    {
        if (m_Seconds > 0 && (m_Seconds -= delta) <= 0)
            LogicManager.Instance.Forward(null);
    }

    public void Shutdown()
    {
    }
}
