/*
 * Starts the features one after another, in the order of the list, and gives each the same window
 * manager and News. A new feature must implement IFeature and stand in the list to be started. An
 * exception in one feature's Begin keeps those after it from starting.
 */
using Dorvane.Client.Contest;
using Dorvane.Client.Games.BossHunt;
using Dorvane.Client.Games.Cards;
using Dorvane.Client.Games.Cars;
using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Games.Gems;
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Games.OceanSlot;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Games.Wheel;
using Dorvane.Client.Lobby;
using Dorvane.Client.Lobby.Invite;
using Dorvane.Client.Lobby.Profile;
using Dorvane.Client.Lobby.Settings;
using Dorvane.Client.LogOn;
using Dorvane.Client.Scene;
using Dorvane.Client.Shop;
using Dorvane.Client.Shop.Exchange;
using Dorvane.Client.Social;

namespace Dorvane.Client.App;

/// <summary>All features of the game, one per line.</summary>
internal static class Features
{
    /// <summary>
    /// Each read of this property creates new features. Begin reads it once, so all of them are
    /// constructed before the first one begins, and this class keeps no reference to them
    /// afterwards.
    /// </summary>
    private static IEnumerable<IFeature> All =>
        [
            new ProgramFeature(),
            new LogOnFeature(),
            new ShopFeature(),
            new VipFeature(),
            new ExchangeFeature(),
            new FriendsFeature(),
            new SharesFeature(),
            new ContestFeature(),
            new LobbyFeature(),
            new NoticeFeature(),
            new OffersFeature(),
            new SettingsFeature(),
            new GoalsFeature(),
            new ProfileFeature(),
            new InviteFeature(),
            new RoomFeature(),
            new CarFeature(),
            new GalleryFeature(),
            new CardFeature(),
            new WheelFeature(),
            new OceanFeature(),
            new HuntFeature(),
            new NineLinesFeature(),
            new GemFeature(),
            new PoolFeature(),
            new RunnerFeature(),
        ];

    public static void Begin()
    {
        foreach (var feature in All)
            feature.Begin(GlobalHallUIMgr.Instance, News.Instance);
    }
}
