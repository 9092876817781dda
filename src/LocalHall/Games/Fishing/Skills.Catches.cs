using System.Numerics;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What skills and the laser catch.</summary>
public sealed partial class Skills
{
    /// <summary>Uses one of the four skills that catch fish at once: lightning, freeze, tornado or disaster.</summary>
    /// <param name="cards">How many cards were paid. The catch is worth about as much.</param>
    public void Strike(Sitter sitter, SkillType skill, int cards)
    {
        var setting = rules.Skills.SkillDataList[(int)skill];
        sitter.Skills.Uses[(int)skill]++;
        sitter.Skills.CooldownSeconds = setting.CDTime - Tolerance;
        var diamondsPerCard = rules.DiamondsFor(setting.ItemId) ?? 0;
        var goldToReturn = ReturnedShare * cards * diamondsPerCard * GoldPerDiamond;
        var caught = ChooseCatch(sitter, goldToReturn, setting.multiple);
        // Sorts the fish from left to right, so that lightning jumps to near ones.
        caught.Sort(static (first, second) => first.ScreenPos.X.CompareTo(second.ScreenPos.X));
        var gold = PayCatch(sitter, caught, setting.multiple);
        var dead = GiveDropsAndDescribe(sitter, skill, caught);
        if (skill == SKILL_FREEZE)
            Freeze(sitter, caught, dead, gold);
        else
            TellStrike(sitter, skill, dead, gold);
        table.Gunfire.TakeCatch(sitter, skill, caught, setting.multiple, gold);
    }

    /// <summary>
    /// Gives a player what his caught fish drop, and describes for the clients how each fish dies.
    /// </summary>
    /// <param name="skill">Null for a laser.</param>
    private NetFishDeadTime[] GiveDropsAndDescribe(Sitter sitter, SkillType? skill, List<Fish> caught)
    {
        var dead = new NetFishDeadTime[caught.Count];
        for (var i = 0; i < dead.Length; i++)
        {
            // With a skill, 0 would mean that the fish is only frozen.
            var leastTime = skill is null ? 0 : 1;
            var deadTime = (byte)chance.Next(leastTime, 256);
            var reward = table.Gunfire.GiveDrop(sitter, caught[i]);
            dead[i] = new() { FishID = caught[i].FishID, DeadTime = deadTime, nReward = reward };
            var firstOfChain = i - (i % ChainLength);
            var isReachedByJump = skill == SKILL_LIGHTING && i != firstOfChain;
            if (isReachedByJump)
                dead[i].LightingFishID = caught[firstOfChain].FishID;
        }
        return dead;
    }

    private void TellStrike(Sitter sitter, SkillType skill, NetFishDeadTime[] dead, uint gold)
    {
        switch (skill)
        {
            case SKILL_LIGHTING:
                tell(
                    CMD_SKILL_LIGHTING_RESPONSE,
                    new NetCmdSkillLighting
                    {
                        Seat = sitter.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        FishID = dead,
                    }
                );
                break;
            case SKILL_TORNADO:
                tell(
                    CMD_SKILL_TORNADO_RESPONSE,
                    new NetCmdSkillTornado
                    {
                        Seat = sitter.Seat,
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
                        Seat = sitter.Seat,
                        GoldNum = gold,
                        TotalNum = gold,
                        FishID = dead,
                    }
                );
                break;
        }
    }

    /// <summary>Tells the players which fish the freeze skill has caught, and slows all others down.</summary>
    private void Freeze(Sitter sitter, List<Fish> caught, NetFishDeadTime[] dead, uint gold)
    {
        Fish[] slowed = [.. table.Gunfire.Targets.InSight.Select(static target => target.Fish).Except(caught)];
        // Without a DeadTime, which marks them as only frozen.
        var frozen = slowed.Select(static fish => new NetFishDeadTime { FishID = fish.FishID });
        tell(
            CMD_SKILL_FREEZE_RESPONSE,
            new NetCmdSkillFreeze
            {
                Seat = sitter.Seat,
                GoldNum = gold,
                TotalNum = gold,
                FishID = [.. dead, .. frozen],
            }
        );
        var reduction = rules.Skills.SkillDataList[(int)SKILL_FREEZE].Reduction;
        foreach (var fish in slowed)
        {
            // A fish that has been caught in the meantime keeps the modifiers that make it die.
            if (fish.Catched)
                continue;
            fish.ClearOpt();
            fish.AddOpt(new FishOptReduction(reduction.Speed, reduction));
        }
    }

    /// <summary>
    /// Fires a bot's laser at a random fish. It catches the least valuable fish on the beam: one with the first cannon,
    /// and one more with each better one.
    /// </summary>
    public void FireLaser(Sitter sitter)
    {
        var seen = table.Gunfire.Targets.InSight;
        if (seen.Count == 0)
            return;
        var target = seen[chance.Next(seen.Count)];

        // Positions on the screen are measured from its lower left corner.
        SeatPlaces.GetBulletPosAndDir(sitter.Seat, angle: 0, dir: out _, pos: out var muzzle);
        var beamStart = Lens.ToCorner(Lens.ToScreen(muzzle));
        var aim = Aim.Towards(target.Pos - beamStart, SeatPlaces.IsAtBottom(sitter.Seat));
        var caught = ChooseOnBeam(beamStart, aim, most: 1 + sitter.Cannon);

        var rate = rules.Bullets.BulletRate[sitter.Rate];
        var gold = PayCatch(sitter, caught, rate);
        sitter.Energy = 0;

        var dead = GiveDropsAndDescribe(sitter, skill: null, caught);
        var degree = Aim.ToWire(Bot.AngleTo(sitter.Seat, aim));
        tell(
            CMD_SKILL_LASER_RESPONSE,
            new NetCmdSkillLaserResponse
            {
                Seat = sitter.Seat,
                LaserType = sitter.Cannon,
                Degree = degree,
                GoldNum = gold,
                TotalNum = gold,
                FishID = dead,
            }
        );
        table.Gunfire.TakeCatch(sitter, skill: null, caught, rate, gold);
    }

    /// <summary>Chooses the least valuable fish on a laser's beam.</summary>
    /// <param name="aim">The direction of the beam, of length 1.</param>
    private List<Fish> ChooseOnBeam(Vector2 start, Vector2 aim, int most)
    {
        var onBeam = new List<Fish>();
        foreach (var (fish, position, _) in table.Gunfire.Targets.InSight)
            if (fish.Gold > 0 && IsOnBeam(position - start, aim))
                onBeam.Add(fish);
        return [.. onBeam.OrderBy(static fish => fish.Gold).Take(most)];
    }

    /// <param name="offset">From the cannon to the fish.</param>
    /// <param name="aim">The direction of the beam, of length 1.</param>
    private static bool IsOnBeam(Vector2 offset, Vector2 aim)
    {
        var isAhead = Vector2.Dot(offset, aim) > 0;
        // The cross product with a direction of length 1 is the distance from the middle of the beam.
        var distance = MathF.Abs((offset.X * aim.Y) - (offset.Y * aim.X));
        return isAhead && distance < BeamWidth;
    }

    private static uint PayCatch(Sitter sitter, List<Fish> caught, int multiple)
    {
        var gold = (uint)caught.Sum(fish => fish.Gold * multiple);
        sitter.Earn(gold);
        return gold;
    }

    /// <summary>
    /// Chooses fish that are worth the given gold, on average exactly: small ones while they fit in, then perhaps a
    /// greater one, with a chance that matches the rest. What is left if there are too few fish is owed until the next
    /// use.
    /// </summary>
    private List<Fish> ChooseCatch(Sitter sitter, float gold, int multiple)
    {
        var remainingWorth = (gold + sitter.Skills.Owed) / multiple;
        var caught = new List<Fish>();
        var firstTooGreat = (Fish?)null;
        var inSight = table.Gunfire.Targets.InSight.Select(static target => target.Fish);
        Fish[] all = [.. inSight.Where(static fish => fish.Gold > 0)];
        chance.Shuffle(all);
        foreach (var fish in all)
        {
            if (fish.Gold > remainingWorth)
            {
                firstTooGreat ??= fish;
                continue;
            }
            caught.Add(fish);
            remainingWorth -= fish.Gold;
        }

        if (firstTooGreat is null)
        {
            sitter.Skills.Owed = remainingWorth * multiple;
            return caught;
        }
        sitter.Skills.Owed = 0;
        // The chance to catch the greater fish is the remaining worth divided by its own.
        var isLucky = chance.NextSingle() * firstTooGreat.Gold < remainingWorth;
        if (isLucky)
            caught.Add(firstTooGreat);
        return caught;
    }
}
