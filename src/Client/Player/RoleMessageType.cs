namespace Dorvane.Client.Player;

/// <summary>The features that can have something new for the player. Each is marked with a red dot.</summary>
[Flags]
public enum RoleMessageType : uint
{
    RMT_Mail = 1,
    RMT_WeekRank = 2,
    RMT_Giff = 4,
    RMT_Task = 8,
    RMT_Achievement = 16,
    RMT_Action = 32,
    RMT_Check = 64,
    RMT_Char = 128,
    RMT_Relation = 256,
}
