/*
 * Choices of what to display; SHOW_NONE is the default value 0.
 */
namespace Dorvane.Client.App;

public enum ShowFlagType : byte
{
    SHOW_NONE,
    SHOW_VERSION,
    SHOW_PING,
}
