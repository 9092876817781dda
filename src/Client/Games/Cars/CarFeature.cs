/*
 * Plugs in the car game by registering a new GameCarUI on each Begin, without keeping a reference.
 */
namespace Dorvane.Client.Games.Cars;

internal sealed class CarFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news) => new GameCarUI().Register(windows, news);
}
