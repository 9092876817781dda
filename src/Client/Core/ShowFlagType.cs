/*
 * Stores a display choice in one byte; an unset field means SHOW_NONE.
 */
namespace Dorvane.Client.Core;

public enum ShowFlagType : byte
{
    SHOW_NONE,
    SHOW_VERSION,
    SHOW_PING,
}
