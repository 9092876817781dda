using System.Numerics;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The player's own seat: it has buttons, and says that it is his.</summary>
[Layout(Folder, "BulletLauncher0")]
public sealed class MySeatPanel : SeatPanel
{
    [At("RateUp")] private readonly PushButton m_RateUp = null!;
    [At("RateDown")] private readonly PushButton m_RateDown = null!;
    [At("Function")] private readonly PushButton m_Function = null!;
    [At("Energy")] private readonly Sprite m_Energy = null!;
    [At("IsMineObj")] private readonly Node m_IsMineObj = null!;

    public MySeatPanel(byte clientSeat) : base(0, clientSeat)
    {
        m_RateUp.Clicked += () => RateWished?.Invoke(true);
        m_RateDown.Clicked += () => RateWished?.Invoke(false);
        m_Function.Clicked += static () => SceneRuntime.LogicUI?.ShowChangeLauncherWnd();
        foreach (var button in (PushButton[])[m_RateUp, m_RateDown, m_Function])
            button.Pressed += OnPress;
        Root.Stage!.Motions.Place(m_IsMineObj, null, m_IsMineObj.Place + new Vector3(0, 14, 0), 0.5f, new(Ease.Smooth, Repeat: Repeat.Swing));
    }

    /// <summary>The player wants a higher rate, or a lower one.</summary>
    public event Action<bool>? RateWished;

    public uint Medals
    {
        set => SecondLine.Text = Utility.GetMedalNumShow(value);
    }

    /// <summary>0 to 1.</summary>
    public float Energy
    {
        set => m_Energy.Fill = value;
    }

    /// <summary>The words; the arrow stays whoever speaks.</summary>
    public void UpdateHint()
    {
        if (!m_IsMineObj.Gone)
            m_IsMineObj[0].Shown = Speakers.Instance.MaySpeak(Speaker.Sea);
    }

    /// <summary>He has fired: he knows which cannon is his.</summary>
    public void Found() => m_IsMineObj.Drop();
}
