namespace Dorvane.Client.Player;

/// <summary>Why a player may not enter a room.</summary>
public enum TableError : byte
{
    TE_Sucess = 1,
    TE_MaxCurrcey,
    TE_MinCurrcey,
    TE_MaxGlobel,
    TE_MinGlobel,
    TE_ItemError,
    TE_IsNotExists,
    TE_RateError,
    TE_MinLevel,
    TE_MaxLevel,
    TE_MaxEnterRate,
}
