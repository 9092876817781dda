using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What a catch brings besides gold: experience, lottery points and red packets.</summary>
public sealed partial class FishTable
{
    private void OnCaught(Shot shot, Fish fish)
    {
        // A catch in a contest only counts for the score: it brings no experience, lottery points or red packets.
        var shooter = shot.Shooter;
        if (shooter.Contest is not null)
            return;

        Learn(shooter, fish.Gold);
        var role = shooter.Role;
        var rate = shot.Bullet.RateIndex;
        var multiple = shot.Multiple ?? m_Rules.Bullets.BulletRate[rate];
        m_Rules.Lottery.Count(fish.FishType, multiple, ref role.LotteryScore, ref role.LotteryFishSum);
        OpenPacket(shooter, m_Rules.MedalsOf(fish.FishType, rate));
    }

    /// <summary>
    /// After a new level, sends the experience that is left, but only once the whole catch has been counted: clients
    /// add up a whole catch at once.
    /// </summary>
    private void OnNetted(Sitter sitter)
    {
        if (m_HasRisen)
            m_Send(sitter.Role.dwUserID, CMD_LC_ChangeRoleExp, new LC_Cmd_ChangRoleExp { dwExp = sitter.Role.dwExp });
        m_HasRisen = false;
    }

    /// <summary>
    /// Adds experience for a caught fish, as much as the fish is worth. Clients add it up by themselves, but wait for
    /// the hall to announce a new level.
    /// </summary>
    private void Learn(Sitter sitter, int worth)
    {
        var role = sitter.Role;
        var levels = m_Rules.Levels.Exp;
        role.dwExp += (uint)worth;
        var nextLevel = role.wLevel + 1;
        if (nextLevel >= levels.Length)
            return;
        var needed = levels[nextLevel] - levels[role.wLevel];
        if (role.dwExp < needed)
            return;

        role.dwExp -= needed;
        role.wLevel++;
        if (sitter.Bot is null)
        {
            m_HasRisen = true;
            m_Send(role.dwUserID, CMD_LC_ChangeRoleLevel, new LC_Cmd_ChangeRoleLevel { wLevel = role.wLevel });
        }
        Tell(
            CMD_LC_TableChangeRoleLevel,
            new LC_Cmd_TableChangeRoleLevel { dwDestUserID = role.dwUserID, wLevel = role.wLevel }
        );
    }

    private void OpenPacket(Sitter sitter, uint medals)
    {
        if (medals == 0 || sitter.Bot is not null)
            return;
        sitter.Balances.Add(medals, EItemType.IT_Medal);
        sitter.Balances.Tell(EItemType.IT_Medal, medals, (id, cmd) => m_Send(sitter.Role.dwUserID, id, cmd));
    }
}
