using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>The wheels that celebrate great catches: at most one at each seat.</summary>
internal sealed class CatchWheels(Node parent)
{
    private readonly List<BossFishGoldResult> m_Shown = [];

    /// <summary>Shows a wheel at a seat. It replaces one that is still shown there.</summary>
    public void Show(byte clientSeat, uint amount, BossFishGoldResultType type)
    {
        var wheel = m_Shown.Find(shown => shown.ClientSeat == clientSeat);
        if (wheel is not null && wheel.Type != type)
        {
            wheel.DsetorySelf();
            m_Shown.Remove(wheel);
            wheel = null;
        }

        if (wheel is null)
        {
            wheel = new(type, clientSeat, parent);
            m_Shown.Add(wheel);
        }

        // The wheel of a red packet waits until its medals have leapt out of the fish.
        var delaySeconds = type == BossFishGoldResultType.HongBao ? 1.5f : 0;
        wheel.Refresh(amount, delaySeconds);
    }

    public void Update(float delta)
    {
        for (var i = m_Shown.Count - 1; i >= 0; i--)
        {
            var wheel = m_Shown[i];
            var isShown = wheel.Update(delta);
            if (isShown)
                continue;

            wheel.DsetorySelf();
            m_Shown.RemoveAt(i);
        }
    }

    public void Clear()
    {
        foreach (var wheel in m_Shown)
            wheel.DsetorySelf();
        m_Shown.Clear();
    }
}
