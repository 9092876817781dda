using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Gives a new player the first VIP level, and cards to try the lightning skill, when he catches a fish and has reached
/// level 2. That takes some minutes.
/// </summary>
internal sealed class Newcomers : Feature
{
    private const int Level = 2;
    private const uint LightningCard = 901;

    public Newcomers(Hall hall)
        : base(hall) =>
        hall.Rooms.Caught += (player, _) =>
        {
            var role = player.Role;
            var wished = hall.Rooms.Switches.FirstVip;
            if (role.VipLevel >= (wished ?? 1) || wished is null && role.wLevel < Level)
                return;
            hall.Get<Vips>().Raise(player, wished ?? 1);
            player.Give(LightningCard, 3);
            hall.Get<Notices>()
                .Tell(
                    player,
                    "You are VIP now: take the second cannon and call the lightning!",
                    "恭喜成为VIP：换上第二门炮，召唤雷霆吧！"
                );
        };
}
