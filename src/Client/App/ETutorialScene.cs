/*
 * Tells four scenes apart; Logon is 0 and so the default.
 */
namespace Dorvane.Client.App;

public enum ETutorialScene
{
    Logon,
    Hall,
    Game,
    Lottery,
}
