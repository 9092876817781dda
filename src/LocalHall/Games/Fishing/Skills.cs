using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The skills at one table: who may use them, and which fish they catch.</summary>
public sealed partial class Skills(
    FishTable table,
    TableRules rules,
    Random chance,
    Action<NetCmdType, NetCmdBase> tell
)
{
    /// <summary>
    /// The fraction of the price of the cards that players get back in caught fish. The house keeps the rest.
    /// </summary>
    private const float ReturnedShare = 0.95f;

    private const int GoldPerDiamond = 1000;

    /// <summary>
    /// The hall accepts the next skill this many seconds early. Players gain nothing by it: clients start to count only
    /// when they hear of the last use, which is later.
    /// </summary>
    private const float Tolerance = 1;

    /// <summary>
    /// Lightning divides its caught fish into groups of this size: it strikes the first of each and jumps from there to
    /// the others.
    /// </summary>
    private const int ChainLength = 4;

    private const float BeamWidth = 45;

    private readonly SkillWhims m_Whims = new(table, rules, chance);

    /// <summary>Takes the price of a skill, and returns false if the player can't pay.</summary>
    /// <param name="card">The card's item ID.</param>
    /// <param name="count">The number of cards.</param>
    /// <param name="orDiamonds">Whether diamonds will do instead.</param>
    public delegate bool Payment(ushort card, byte count, bool orDiamonds);

    /// <summary>Handles a request to use a skill or to end one. Nothing happens if it isn't allowed.</summary>
    /// <param name="skill">A <see cref="SkillType"/> or, to end a skill, a <see cref="SkillUnlockType"/>.</param>
    public void Use(Sitter sitter, byte skill, byte crazyMultiple, Payment pay)
    {
        var skills = sitter.Skills;
        switch (skill)
        {
            // The four skills that catch fish have the lowest numbers.
            case <= (byte)SKILL_DISASTER:
                UseStrike(sitter, (SkillType)skill, pay);
                break;
            case (byte)SKILL_LOCK:
                skills.IsLocking = true;
                tell(CMD_SKILL_LOCK_RESPONSE, new NetCmdSkillLock { Seat = sitter.Seat });
                break;
            case (byte)SkillUnlockType.SKILL_LOCK_UNLOCK:
                skills.IsLocking = false;
                tell(CMD_SKILL_LOCK_UNLOCK_RESPONSE, new NetCmdSkillLockUnlock { Seat = sitter.Seat });
                break;
            case (byte)SKILL_AUTOFIRE:
                UseAutoFire(sitter, pay);
                break;
            case (byte)SkillUnlockType.SKILL_AUTOFIRE_UNLOCK:
                skills.AutoSeconds = 0;
                break;
            case (byte)SKILL_CRAZY:
                UseRapidFire(sitter, crazyMultiple, pay);
                break;
            case (byte)SkillUnlockType.SKILL_CRAZY_UNLOCK:
                skills.CrazySeconds = 0;
                break;
        }
    }

    private void UseStrike(Sitter sitter, SkillType skill, Payment pay)
    {
        if (sitter.Skills.CooldownSeconds > 0 || sitter.Role.VipLevel == 0 || table.Sea.IsSwept)
            return;
        var skillOfCannon = rules.Launchers.LauncherDataList[sitter.Cannon].nSkillBind;
        if (skillOfCannon != (byte)skill)
            return;

        var setting = rules.Skills.SkillDataList[(int)skill];
        var cards = setting.ConsumeCount(sitter.Skills.Uses[(int)skill]);
        if (pay(setting.ItemId, cards, orDiamonds: false))
            Strike(sitter, skill, cards);
    }

    private void UseAutoFire(Sitter sitter, Payment pay)
    {
        if (!rules.Vips.IsCanUseAutoSKill(sitter.Role.VipLevel))
            return;

        // Asking again is free while auto-fire is on: on a slow connection the player asks before the reply is
        // there, and the reply may have been lost.
        if (sitter.Skills.AutoSeconds <= 0)
        {
            var setting = rules.Skills.SkillDataList[(int)SKILL_AUTOFIRE];
            if (!pay(setting.ItemId, count: 1, orDiamonds: true))
                return;
            sitter.Skills.AutoSeconds = setting.CDTime;
        }
        tell(CMD_SKILL_AUTOFIRE_RESPONSE, new NetCmdSkillLock { Seat = sitter.Seat });
    }

    private void UseRapidFire(Sitter sitter, byte multiple, Payment pay)
    {
        var isOnAlready = sitter.Skills.CrazyMultiple != 1;
        if (multiple is not (3 or 5) || isOnAlready)
            return;
        if (!rules.Vips.IsCanUseCrazySkill(sitter.Role.VipLevel))
            return;
        var card = rules.Skills.SkillDataList[(int)SKILL_CRAZY].ItemId;
        if (pay(card, count: 1, orDiamonds: true))
            FireFaster(sitter, multiple);
    }

    public void FireFaster(Sitter sitter, byte multiple)
    {
        sitter.Skills.CrazyMultiple = multiple;
        sitter.Skills.CrazySeconds = rules.Skills.SkillDataList[(int)SKILL_CRAZY].CDTime;
        tell(CMD_SKILL_CRAZY_RESPONSE, new NetCmdSkillCreazy { Seat = sitter.Seat, byMultiple = multiple });
    }

    public void Step(float seconds)
    {
        foreach (var sitter in table.Sitters)
        {
            var skills = sitter.Skills;
            skills.CooldownSeconds -= seconds;
            skills.AutoSeconds -= seconds;
            skills.CrazySeconds -= seconds;
            if (skills.CrazySeconds <= 0)
                skills.CrazyMultiple = 1;
            if (sitter.Bot is not null)
                m_Whims.Step(sitter, seconds);
        }
    }
}
