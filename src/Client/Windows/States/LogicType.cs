namespace Dorvane.Client.Windows;

/// <summary>The states of the application, in the order in which the player passes through them.</summary>
public enum LogicType
{
    LOGIC_UPDATE,
    LOGIC_INIT,
    LOGIC_LOGON,
    LOGIC_HALL,
    LOGIC_SCENE,

    /// <summary>No state.</summary>
    LOGIC_MAX,
}
