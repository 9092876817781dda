using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The skills at one table: who may use them, and which fish they catch.</summary>
public sealed class Skills(FishTable table, TableRules rules, Random chance, Action<NetCmdType, NetCmdBase> tell)
{
    /// <summary>
    /// The fraction of the price of the cards that players get back in caught fish. The house keeps the rest.
    /// </summary>
    private const float ReturnedShare = 0.95f;

    private const int GoldForDiamond = 1000;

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

    /// <summary>Handles a request to use a skill or to end one. Nothing happens if it isn't allowed.</summary>
    /// <param name="skill">A <see cref="SkillType"/> or, to end a skill, a <see cref="SkillUnlockType"/>.</param>
    /// <param name="pay">Takes the price, and returns false if the player can't pay. Arguments: the card's item ID, the
    /// number of cards, and whether diamonds will do instead.</param>
    public void Use(Sitter by, byte skill, byte crazyMultiple, Func<ushort, byte, bool, bool> pay)
    {
        var mine = by.Skills;
        var level = by.Role.VipLevel;
        switch (skill)
        {
            case <= (byte)SKILL_DISASTER
                when mine.Rest <= 0
                    && level > 0
                    && rules.Launchers.LauncherDataList[by.Cannon].nSkillBind == skill
                    && !table.Sea.IsSwept:
                var setting = rules.Skills.SkillDataList[skill];
                var cards = setting.ConsumeCount(mine.Uses[skill]);
                if (pay(setting.ItemId, cards, false))
                    Strike(by, (SkillType)skill, cards);
                break;
            case (byte)SKILL_LOCK:
                mine.IsLocking = true;
                tell(CMD_SKILL_LOCK_RESPONSE, new NetCmdSkillLock { Seat = by.Seat });
                break;
            case (byte)SkillUnlockType.SKILL_LOCK_UNLOCK:
                mine.IsLocking = false;
                tell(CMD_SKILL_LOCK_UNLOCK_RESPONSE, new NetCmdSkillLockUnlock { Seat = by.Seat });
                break;
            // Asking again is free while auto-fire is on: on a slow connection the player asks before the reply is
            // there, and the reply may have been lost.
            case (byte)SKILL_AUTOFIRE
                when rules.Vips.IsCanUseAutoSKill(level) && (mine.AutoSeconds > 0 || Pay(SKILL_AUTOFIRE)):
                if (mine.AutoSeconds <= 0)
                    mine.AutoSeconds = rules.Skills.SkillDataList[(int)SKILL_AUTOFIRE].CDTime;
                tell(CMD_SKILL_AUTOFIRE_RESPONSE, new NetCmdSkillLock { Seat = by.Seat });
                break;
            case (byte)SkillUnlockType.SKILL_AUTOFIRE_UNLOCK:
                mine.AutoSeconds = 0;
                break;
            case (byte)SKILL_CRAZY
                when crazyMultiple is 3 or 5
                    && mine.Crazy == 1
                    && rules.Vips.IsCanUseCrazySkill(level)
                    && Pay(SKILL_CRAZY):
                FireFaster(by, crazyMultiple);
                break;
            case (byte)SkillUnlockType.SKILL_CRAZY_UNLOCK:
                mine.CrazySeconds = 0;
                break;
        }

        bool Pay(SkillType which) => pay(rules.Skills.SkillDataList[(int)which].ItemId, 1, true);
    }

    public void FireFaster(Sitter by, byte multiple)
    {
        by.Skills.Crazy = multiple;
        by.Skills.CrazySeconds = rules.Skills.SkillDataList[(int)SKILL_CRAZY].CDTime;
        tell(CMD_SKILL_CRAZY_RESPONSE, new NetCmdSkillCreazy { Seat = by.Seat, byMultiple = multiple });
    }

    public void Step(float seconds)
    {
        foreach (var sitter in table.Sitters)
        {
            var skills = sitter.Skills;
            skills.Rest -= seconds;
            skills.AutoSeconds -= seconds;
            skills.CrazySeconds -= seconds;
            if (skills.CrazySeconds <= 0)
                skills.Crazy = 1;
            if (sitter.Bot is not null)
                m_Whims.Step(sitter, seconds);
        }
    }

    /// <summary>Uses one of the four skills that catch fish at once: lightning, freeze, tornado or disaster.</summary>
    /// <param name="cards">How many cards were paid. The catch is worth about as much.</param>
    public void Strike(Sitter by, SkillType skill, int cards)
    {
        var setting = rules.Skills.SkillDataList[(int)skill];
        by.Skills.Uses[(int)skill]++;
        by.Skills.Rest = setting.CDTime - Tolerance;
        var caught = Choose(
            by,
            ReturnedShare * cards * (rules.DiamondsFor(setting.ItemId) ?? 0) * GoldForDiamond,
            setting.multiple
        );
        // Sorts the fish from left to right, so that lightning jumps to near ones.
        caught.Sort(static (one, other) => one.ScreenPos.X.CompareTo(other.ScreenPos.X));
        var gold = Pay(by, caught, setting.multiple);
        NetFishDeadTime[] dead =
        [
            .. caught.Select(
                (fish, i) =>
                    new NetFishDeadTime
                    {
                        FishID = fish.FishID,
                        DeadTime = (byte)chance.Next(1, 256),
                        nReward = table.Gunfire.DropOf(by, fish),
                        LightingFishID =
                            skill == SKILL_LIGHTING && i % ChainLength != 0
                                ? caught[i - i % ChainLength].FishID
                                : (ushort)0,
                    }
            ),
        ];
        switch (skill)
        {
            case SKILL_LIGHTING:
                tell(
                    CMD_SKILL_LIGHTING_RESPONSE,
                    new NetCmdSkillLighting
                    {
                        Seat = by.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        FishID = dead,
                    }
                );
                break;
            case SKILL_FREEZE:
                var spared = table.Gunfire.Targets.Seen.Select(static seen => seen.Fish).Except(caught).ToArray();
                tell(
                    CMD_SKILL_FREEZE_RESPONSE,
                    new NetCmdSkillFreeze
                    {
                        Seat = by.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        FishID =
                        [
                            .. dead,
                            .. spared.Select(static fish => new NetFishDeadTime { FishID = fish.FishID }),
                        ],
                    }
                );
                foreach (var fish in spared)
                    if (fish.ClearOpt())
                        fish.AddOpt(new FishOptReduction(setting.Reduction.Speed, setting.Reduction));
                break;
            case SKILL_TORNADO:
                tell(
                    CMD_SKILL_TORNADO_RESPONSE,
                    new NetCmdSkillTornado
                    {
                        Seat = by.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        fishID = dead,
                    }
                );
                break;
            case SKILL_DISASTER:
                tell(
                    CMD_SKILL_DISASTER_RESPONSE,
                    new NetCmdSkillDisaster
                    {
                        Seat = by.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        FishID = dead,
                    }
                );
                break;
        }
        table.Gunfire.Take(by, skill, caught, setting.multiple, gold);
    }

    /// <summary>
    /// Fires a bot's laser at a random fish. It catches the least valuable fish on the beam: one with the first cannon,
    /// and one more with each better one.
    /// </summary>
    public void FireLaser(Sitter by)
    {
        SeatPlaces.GetBulletPosAndDir(by.Seat, 0, out _, out var muzzle);
        var from = Lens.ToCorner(Lens.ToScreen(muzzle));
        var seen = table.Gunfire.Targets.Seen;
        if (seen.Count == 0)
            return;
        var aim = Aim.Towards(seen[chance.Next(seen.Count)].Pos - from, SeatPlaces.IsAtBottom(by.Seat));
        List<Fish> caught =
        [
            .. seen.Where(one => one.Fish.Gold > 0 && IsOnBeam(one.Pos - from, aim))
                .OrderBy(static one => one.Fish.Gold)
                .Take(1 + by.Cannon)
                .Select(static one => one.Fish),
        ];
        var gold = Pay(by, caught, rules.Bullets.BulletRate[by.Rate]);
        by.Energy = 0;
        tell(
            CMD_SKILL_LASER_RESPONSE,
            new NetCmdSkillLaserResponse
            {
                Seat = by.Seat,
                LaserType = by.Cannon,
                Degree = Aim.ToWire(Bot.AngleTo(by.Seat, aim)),
                GoldNum = gold,
                TotalNum = gold,
                FishID =
                [
                    .. caught.Select(fish => new NetFishDeadTime
                    {
                        FishID = fish.FishID,
                        DeadTime = (byte)chance.Next(256),
                        nReward = table.Gunfire.DropOf(by, fish),
                    }),
                ],
            }
        );
        table.Gunfire.Take(by, null, caught, rules.Bullets.BulletRate[by.Rate], gold);
    }

    private static bool IsOnBeam(Vector2 way, Vector2 aim) =>
        Vector2.Dot(way, aim) > 0 && MathF.Abs(way.X * aim.Y - way.Y * aim.X) < BeamWidth;

    private static uint Pay(Sitter by, List<Fish> caught, int multiple)
    {
        var gold = (uint)caught.Sum(fish => fish.Gold * multiple);
        by.Earn(gold);
        return gold;
    }

    /// <summary>
    /// Chooses fish that are worth the given gold, on average exactly: small ones while they fit in, then perhaps a
    /// greater one, with a chance that matches the rest. What is left if there are too few fish is owed until the next
    /// use.
    /// </summary>
    private List<Fish> Choose(Sitter by, float gold, int multiple)
    {
        var worth = (gold + by.Skills.Owed) / multiple;
        var caught = new List<Fish>();
        var tooGreat = (Fish?)null;
        Fish[] all =
        [
            .. table.Gunfire.Targets.Seen.Select(static seen => seen.Fish).Where(static fish => fish.Gold > 0),
        ];
        chance.Shuffle(all);
        foreach (var fish in all)
            if (fish.Gold <= worth)
            {
                caught.Add(fish);
                worth -= fish.Gold;
            }
            else
                tooGreat ??= fish;
        by.Skills.Owed = tooGreat is null ? worth * multiple : 0;
        if (tooGreat is not null && chance.NextSingle() * tooGreat.Gold < worth)
            caught.Add(tooGreat);
        return caught;
    }
}
