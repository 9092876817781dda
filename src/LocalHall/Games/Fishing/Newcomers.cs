using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Gives a new player the first VIP level, and cards to try the lightning skill, when he catches a fish and has reached
/// level 2. That takes some minutes.
/// </summary>
internal sealed class Newcomers : Feature
{
    private const int NeededLevel = 2;

    /// <summary>The card's item ID; LightningCards is how many the player gets.</summary>
    private const uint LightningCard = 901;
    private const int LightningCards = 3;

    public Newcomers(Hall hall)
        : base(hall) => hall.Rooms.Caught += (player, _) => OnCaught(player);

    private void OnCaught(Player player)
    {
        var levelForTest = Hall.Rooms.Switches.FirstVip;
        var vipLevel = levelForTest ?? 1;
        if (player.Role.VipLevel >= vipLevel)
            return;
        if (levelForTest is null && player.Role.wLevel < NeededLevel)
            return;

        Hall.Get<Vips>().Raise(player, vipLevel);
        player.Give(LightningCard, LightningCards);
        const string english = "You are VIP now: take the second cannon and call the lightning!";
        const string chinese = "恭喜成为VIP：换上第二门炮，召唤雷霆吧！";
        Hall.Get<Notices>().Tell(player, english, chinese);
    }
}
