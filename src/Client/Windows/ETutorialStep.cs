namespace Dorvane.Client.Windows;

/// <summary>
/// The steps of the tutorial for new players, in their order. The part of the layout that belongs to a step has the
/// step's name.
/// </summary>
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

    /// <summary>No tutorial is running: the player has finished or skipped it.</summary>
    Skip,
}
