/*
 * Plugs the wheel game into the client by registering a new GameWendrelUI.
 */
namespace Dorvane.Client.Games.Wheel;

internal sealed class WheelFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news) => new GameWendrelUI().Register(windows, news);
}
