namespace Dorvane.Client.Player;

/// <summary>Whether a player may enter a room, and if not, why.</summary>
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
