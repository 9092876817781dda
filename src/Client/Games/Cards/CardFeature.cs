using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// Adds the card table to the lobby. Also opens the shop when a player at any table with a banker agrees to buy the
/// gold or VIP level that he lacks.
/// </summary>
internal sealed class CardFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.Answers.On(MssageType.Brolla_UpHostFail_Tips, _ => new(Layout: 3, Confirm: ShowShop));
        new GameBrollaUI().Register(windows, news);

        void ShowShop() => windows.ShowPayWnd(PayType.Gold);
    }
}
