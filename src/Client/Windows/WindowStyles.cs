/*
 * Separate choices for opening and closing a window; None, being zero, is each enum's default
 * value.
 */
namespace Dorvane.Client.Windows;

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
