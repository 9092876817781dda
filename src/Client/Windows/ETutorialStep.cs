namespace Dorvane.Client.Windows;

/// <summary>What a newcomer is shown, one after the other. Each has a part of its name in the layout.</summary>
public enum ETutorialStep
{
    Register,
    Begin,
    EnterRoomList,
    EnterRoom,
    UseLauncher,
    UseSkill,
    UpgradeRate,
    Lottery,
    End,

    /// <summary>He knows it all, or wants to find out by himself.</summary>
    Skip,
}
