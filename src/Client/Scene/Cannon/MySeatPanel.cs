using System.Numerics;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The player's own seat. It has buttons, and a hint that shows him which cannon is his.</summary>
[Layout(Folder, "BulletLauncher0")]
public sealed class MySeatPanel : SeatPanel
{
    [At("RateUp")] private readonly PushButton m_RateUp = null!;
    [At("RateDown")] private readonly PushButton m_RateDown = null!;
    [At("Function")] private readonly PushButton m_Function = null!;
    [At("Energy")] private readonly Sprite m_Energy = null!;
    [At("IsMineObj")] private readonly Node m_IsMineObj = null!;

    public MySeatPanel(byte clientSeat)
        : base(0, clientSeat)
    {
        m_RateUp.Clicked += () => RateWished?.Invoke(true);
        m_RateDown.Clicked += () => RateWished?.Invoke(false);
        m_Function.Clicked += static () => SceneRuntime.LogicUI?.ShowChangeLauncherWnd();
        m_RateUp.Pressed += OnPress;
        m_RateDown.Pressed += OnPress;
        m_Function.Pressed += OnPress;

        // The hint bounces until the player has found his cannon.
        var top = m_IsMineObj.Place + new Vector3(0, 14, 0);
        Root.Stage!.Motions.Place(m_IsMineObj, null, top, 0.5f, new(Ease.Smooth, Repeat: Repeat.Swing));
    }

    /// <summary>Raised when the player asks for a higher rate (true) or a lower one (false).</summary>
    public event Action<bool>? RateWished;

    public uint Medals
    {
        set => SecondLine.Text = Utility.GetMedalNumShow(value);
    }

    /// <summary>How full the cannon's energy is, from 0 to 1.</summary>
    public float Energy
    {
        set => m_Energy.Fill = value;
    }

    /// <summary>Hides the hint's text while something more important is shown. Its arrow stays.</summary>
    public void UpdateHint()
    {
        if (!m_IsMineObj.Gone)
            m_IsMineObj[0].Shown = Speakers.Instance.MaySpeak(Speaker.Sea);
    }

    /// <summary>Removes the hint after the player's first shot.</summary>
    public void RemoveHint() => m_IsMineObj.Drop();
}
