namespace Dorvane.Client.Player;

/// <summary>The events that tasks, achievements and activities count.</summary>
public enum EventTargetType
{
    ET_NULL,
    ET_GetGlobel,
    ET_GetMadel,
    ET_GetCurren,
    ET_UpperLevel,
    ET_CatchFish,
    ET_SendGiff,
    ET_UseSkill,
    ET_LauncherGlobel,
    ET_MaxGlobelSum,
    ET_ToLevel,
    ET_MaxCurren,
    ET_Recharge,
    ET_Max,
}
