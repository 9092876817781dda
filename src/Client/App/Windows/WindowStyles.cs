/*
 * Lists the effects for opening and closing a window, with None as the default.
 */
namespace Dorvane.Client.App;

public enum OpenUIStyle
{
    None,
    ScaleFade,
}

public enum CloseUIStyle
{
    None,
    ScaleFade,
}
