/*
 * Decides how CatchSounds reads a catch's SubType when choosing its sound.
 */
namespace Dorvane.Client.Scene;

public enum CatchedType : byte
{
    CATCHED_BULLET,
    CATCHED_LASER,
    CATCHED_SKILL,
}
