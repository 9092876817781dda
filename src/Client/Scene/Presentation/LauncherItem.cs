using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The entry of one cannon in the window where the player chooses his cannon.</summary>
public sealed class LauncherItem
{
    public const byte NoCannon = 255;

    [At("Icon")] private readonly Sprite m_LauncherIcon = null!;
    [At("Secret")] private readonly Node m_Secret = null!;
    [At("Name")] private readonly Label m_LauncherName = null!;
    [At("Locked")] private readonly Node m_Locked = null!;
    [At("Locked/LockLabel")] private readonly Label m_LockLabel = null!;
    [At("Choose")] private readonly PushButton m_UIButton = null!;
    [At("Choose/Label")] private readonly Label m_ButtonLabel = null!;
    private LaunchState m_State;
    private byte m_LaunchType;

    public LauncherItem(Node row)
    {
        Lookup.Bind(this, row);
        m_UIButton.Clicked += OnChoose;
    }

    public void ShowLaunchInfo(LaunchState state, byte kind, string name)
    {
        m_State = state;
        m_LaunchType = kind;
        m_LauncherName.Text = name;

        // For a future cannon, the icon stays the shadow that the template shows.
        var isFuture = state == LaunchState.None;
        m_Secret.Shown = isFuture;
        if (!isFuture)
        {
            m_LauncherIcon.Name = $"Table/cannon_{kind}_barrel";
            m_LauncherIcon.Colour = Colour.White;
        }

        m_UIButton.Node.Shown = !isFuture;
        m_UIButton.IsEnabled = state != LaunchState.AlreadyEquip;
        m_ButtonLabel.Text = state switch
        {
            LaunchState.AlreadyEquip => StringTable.Instance.GetString("ChangeLauncherWnd_Tag3"),
            LaunchState.AlreadyGet => StringTable.Instance.GetString("Select"),
            LaunchState.WithOutGet => StringTable.Instance.GetString("ChangeLauncherWnd_Tag4"),
            _ => "",
        };
        m_Locked.Shown = state == LaunchState.WithOutGet;
        var unlockLevel = PlayerRole.Instance.RoleLauncher.LauncherIsVipUse(kind);
        m_LockLabel.Text = $"v{unlockLevel}";
    }

    /// <summary>
    /// Requests the chosen cannon, or shows the VIP levels if the player doesn't own it. The window stays open, and
    /// shows the new cannon once the hall has agreed.
    /// </summary>
    private void OnChoose()
    {
        if (m_State == LaunchState.AlreadyGet)
            SceneRuntime.SceneLogic?.ChangeDestLauncher(m_LaunchType);
        else if (m_State == LaunchState.WithOutGet)
            GlobalHallUIMgr.Instance.ShowVipWnd();
    }
}
