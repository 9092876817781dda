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

        AddExperience(shooter, fish.Gold);
        var role = shooter.Role;
        var rate = shot.Bullet.RateIndex;
        var multiple = shot.Multiple ?? m_Rules.Bullets.BulletRate[rate];
        // Adds lottery points for the fish.
        m_Rules.Lottery.Count(fish.FishType, multiple, ref role.LotteryScore, ref role.LotteryFishSum);
        PayPacket(shooter, m_Rules.MedalsOf(fish.FishType, rate));
    }

    /// <summary>
    /// After a new level, sends the experience that is left, but only once the whole catch has been counted: clients
    /// add up a whole catch at once.
    /// </summary>
    private void OnNetted(Sitter sitter)
    {
        if (m_HasNewLevel)
            m_Send(sitter.Role.dwUserID, CMD_LC_ChangeRoleExp, new LC_Cmd_ChangRoleExp { dwExp = sitter.Role.dwExp });
        m_HasNewLevel = false;
    }

    /// <summary>
    /// Adds experience for a caught fish, as much as the fish is worth. Clients add it up by themselves, but wait for
    /// the hall to announce a new level.
    /// </summary>
    private void AddExperience(Sitter sitter, int experience)
    {
        var role = sitter.Role;
        var levels = m_Rules.Levels.Exp;
        role.dwExp += (uint)experience;
        var nextLevel = role.wLevel + 1;
        if (nextLevel >= levels.Length)
            return;
        // dwExp counts from the last level, the table from the first.
        var neededExperience = levels[nextLevel] - levels[role.wLevel];
        if (role.dwExp < neededExperience)
            return;

        role.dwExp -= neededExperience;
        role.wLevel++;
        if (sitter.Bot is null)
        {
            m_HasNewLevel = true;
            m_Send(role.dwUserID, CMD_LC_ChangeRoleLevel, new LC_Cmd_ChangeRoleLevel { wLevel = role.wLevel });
        }
        Tell(
            CMD_LC_TableChangeRoleLevel,
            new LC_Cmd_TableChangeRoleLevel { dwDestUserID = role.dwUserID, wLevel = role.wLevel }
        );
    }

    /// <param name="medals">What is in the fish's red packet; 0 if it carries none.</param>
    private void PayPacket(Sitter sitter, uint medals)
    {
        if (medals == 0 || sitter.Bot is not null)
            return;
        sitter.Balances.Add(medals, EItemType.IT_Medal);
        sitter.Balances.Tell(EItemType.IT_Medal, medals, (id, cmd) => m_Send(sitter.Role.dwUserID, id, cmd));
    }
}
