/*
 * Decides in CatchedData.Multiple whether a skill's own factor or the bullet rate applies.
 */
namespace Dorvane.Client.Player;

public enum CatchedType : byte
{
    CATCHED_BULLET,
    CATCHED_LASER,
    CATCHED_SKILL,
}
