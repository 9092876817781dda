using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Lets bots use a skill now and then, so that players see what they could do. Not too often, since each use makes
/// everybody at the table wait for his own skill.
/// </summary>
internal sealed class SkillWhims(FishTable table, TableRules rules, Random chance)
{
    private const int SoonestSeconds = 40;
    private const int LatestSeconds = 160;

    /// <summary>The numbers that a player's buttons send to turn locking on and off.</summary>
    private const byte Lock = (byte)SkillType.SKILL_LOCK;
    private const byte Unlock = (byte)SkillUnlockType.SKILL_LOCK_UNLOCK;

    public void Step(Sitter bot, float seconds)
    {
        var skills = bot.Skills;
        // A bot that has just come may use its first skill sooner.
        if (skills.SecondsToWhim is null)
            skills.SecondsToWhim = chance.Next(10, LatestSeconds);
        skills.SecondsToWhim -= seconds;
        if (skills.SecondsToWhim > 0 || table.Sea.IsSwept)
            return;
        skills.SecondsToWhim = chance.Next(SoonestSeconds, LatestSeconds);

        // Above all skills' numbers if the cannon has none.
        var skillOfCannon = rules.Launchers.LauncherDataList[bot.Cannon].nSkillBind;
        var hasSkill = skillOfCannon < rules.Skills.SkillDataList.Length;
        var canStrike = hasSkill && skills.CooldownSeconds <= 0;
        var isRapidFireOff = skills.CrazyMultiple == 1;
        var whim = chance.Next(4);
        if (whim == 0 && canStrike)
            table.Skills.Strike(bot, (SkillType)skillOfCannon, cards: 1);
        else if (whim == 1)
            table.Skills.FireLaser(bot);
        else if (whim == 2 && isRapidFireOff)
        {
            var isTriple = chance.Next(2) == 0;
            var multiple = isTriple ? 3 : 5;
            table.Skills.FireFaster(bot, (byte)multiple);
        }
        else
        {
            // Turns locking on or off, which is free.
            var skill = skills.IsLocking ? Unlock : Lock;
            table.Skills.Use(bot, skill, crazyMultiple: 0, NoPayment);
        }
    }

    /// <summary>The <see cref="Skills.Payment"/> for requests that are free: it pays nothing.</summary>
    private static bool NoPayment(ushort card, byte count, bool orDiamonds) => false;
}
