using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Lets players use skills. They pay with cards from their bag or, for some skills, with diamonds if they have too few
/// cards.
/// </summary>
internal sealed class SkillDesk : Feature
{
    public SkillDesk(Hall hall)
        : base(hall) => OnPlayer<NetCmdUseSkill>(NetCmdType.CMD_USE_SKILL, OnUse);

    private void OnUse(Player player, NetCmdUseSkill cmd)
    {
        if (Hall.Rooms.SeatOf(player) is not { } seat)
            return;
        seat.Table.Skills.Use(seat.Sitter, cmd.SkillID, cmd.CrazyNum, Pay);

        bool Pay(ushort card, byte count, bool orDiamonds)
        {
            if (player.Take(card, count))
                return true;
            if (!orDiamonds)
                return false;

            var price = Hall.Rooms.Rules.DiamondsFor(card);
            if (price is null)
                return false;
            return player.Take(Goods.Diamonds, price.Value * count);
        }
    }
}
