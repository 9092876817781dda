/*
 * Numbers the events of path nodes as the path file stores them, so the order must stay.
 */
namespace Dorvane.Client.Scene;

public enum PathEventType : byte
{
    EVENT_NONE,
    EVENT_STAY,
    EVENT_LAUGH,
    EVENT_ATTACK,
}
