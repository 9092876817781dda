/*
 * Tells four tutorial scenes apart, from Logon (0) to Lottery (3).
 */
namespace Dorvane.Client.Windows;

public enum ETutorialScene
{
    Logon,
    Hall,
    Game,
    Lottery,
}
