using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Lets players use skills. They pay with cards from their bag or, for some skills, with diamonds if they have too few
/// cards.
/// </summary>
internal sealed class SkillDesk : Feature
{
    public SkillDesk(Hall hall)
        : base(hall) => OnPlayer<NetCmdUseSkill>(NetCmdType.CMD_USE_SKILL, (player, cmd) =>
        {
            if (hall.Rooms.SeatOf(player) is { } seat)
                seat.Table.Skills.Use(seat.Sitter, cmd.SkillID, cmd.CrazyNum, (card, sum, orDiamonds) =>
                    player.Take(card, sum)
                    || orDiamonds
                        && hall.Rooms.Rules.DiamondsFor(card) is { } price
                        && player.Take(Goods.Diamonds, price * sum)
                );
        });
}
