using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Lets bots use a skill now and then, so that players see what they could do. Not too often, since each use makes
/// everybody at the table wait for his own skill.
/// </summary>
internal sealed class SkillWhims(FishTable table, TableRules rules, Random chance)
{
    private const int Soonest = 40;
    private const int Latest = 160;

    /// <summary>The numbers that a player's buttons send to turn locking on and off.</summary>
    private const byte Lock = (byte)SkillType.SKILL_LOCK;
    private const byte Unlock = (byte)SkillUnlockType.SKILL_LOCK_UNLOCK;

    public void Step(Sitter bot, float seconds)
    {
        var skills = bot.Skills;
        if (skills.UntilWhim is null)
            skills.UntilWhim = chance.Next(10, Latest);
        skills.UntilWhim -= seconds;
        if (skills.UntilWhim > 0 || table.Sea.IsSwept)
            return;
        skills.UntilWhim = chance.Next(Soonest, Latest);

        var skillOfCannon = rules.Launchers.LauncherDataList[bot.Cannon].nSkillBind;
        var canStrike = skillOfCannon < rules.Skills.SkillDataList.Length && skills.CooldownSeconds <= 0;
        switch (chance.Next(4))
        {
            case 0 when canStrike:
                table.Skills.Strike(bot, (SkillType)skillOfCannon, cards: 1);
                break;
            case 1:
                table.Skills.FireLaser(bot);
                break;
            case 2 when skills.Crazy == 1:
                table.Skills.FireFaster(bot, (byte)(chance.Next(2) == 0 ? 3 : 5));
                break;
            default:
                // Locking is free, so a bot never pays.
                var skill = skills.IsLocking ? Unlock : Lock;
                table.Skills.Use(bot, skill, crazyMultiple: 0, pay: static (_, _, _) => false);
                break;
        }
    }
}
