using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.Client.Scene;

/// <summary>The four skills that affect the whole sea. The hall decides which fish they kill, and when.</summary>
public sealed partial class SceneSkillMgr
{
    /// <summary>
    /// Offset from a tornado's position in <see cref="m_Tornados"/> to the point around which the fish are whirled.
    /// </summary>
    private static readonly Vector3 m_WhirlOffset = new(0, 50, 0);

    /// <summary>Positions of the three tornados in the world.</summary>
    private static readonly Vector3[] m_Tornados = [new(-13, -62, 1132), new(-173, -102, 900), new(128, -98, 948)];

    /// <summary>
    /// Lets a fish die that a skill or a laser has caught. Each of them has its own method for this, such as
    /// <see cref="KillByLightning"/>.
    /// </summary>
    /// <param name="lateness">How late the fish dies, from 0 to 1. Chosen by the hall.</param>
    /// <param name="isChained">True if lightning has jumped to the fish from another one.</param>
    private delegate void KillFish(Fish fish, float lateness, bool isChained);

    private static FishDeadTimeData Times => FishSetting.Instance.FishDeadTime;

    /// <summary>Index of the tornado nearest to a fish, which is the one that draws it in.</summary>
    public static int NearestTornado(Vector2 fish)
    {
        var nearest = 0;
        for (var i = 1; i < m_Tornados.Length; i++)
            if (DistanceTo(i) <= DistanceTo(nearest))
                nearest = i;
        return nearest;

        float DistanceTo(int tornado) => Vector2.DistanceSquared(fish, m_Tornados[tornado].AsVector2());
    }

    public void UseSkillTornado(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillTornado)pack.cmd;
        KillFish killFish = static (fish, _, _) => KillByTornado(fish);
        Strike(pack, cmd.Seat, SKILL_TORNADO, cmd.fishID, killFish, () => m_Show!.Tornado(m_Tornados));
    }

    public void UseSkillLighting(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLighting)pack.cmd;
        Strike(pack, cmd.Seat, SKILL_LIGHTING, cmd.FishID, KillByLightning, () => m_Show!.Lightning());
    }

    public void UseSkillFreeze(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillFreeze)pack.cmd;
        Strike(pack, cmd.Seat, SKILL_FREEZE, cmd.FishID, KillByFreezing, () => m_Show!.Freeze());
    }

    public void UseSkillDisaster(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillDisaster)pack.cmd;
        Strike(pack, cmd.Seat, SKILL_DISASTER, cmd.FishID, KillByDisaster, () => m_Show!.Disaster());
    }

    /// <summary>
    /// Lets the nearest tornado pull a fish in and whirl it up, after a random delay: the time of death that the hall
    /// sends isn't used.
    /// </summary>
    private static void KillByTornado(Fish fish)
    {
        var chance = fish.Tank.Chance;
        var whirls = PathManager.Instance.File.LongJuanFeng;
        var nearest = NearestTornado(fish.Position.AsVector2());
        var tornado = m_Tornados[nearest];

        // The rotations are in degrees a second, and the speed is like that of a school.
        var path = whirls[chance.Next(whirls.Count)];
        var spinOnTheWay = -chance.Next(1000, 2000);
        var spinOnPath = -chance.Next(3000, 5000);
        var speed = chance.Next(4, 8);
        var secondsToPath = 0.3f + 0.3f * chance.NextSingle();
        var ride = new FishOptPath(
            path,
            transRotate: spinOnTheWay,
            pathRotate: spinOnPath,
            speed,
            transTime: secondsToPath,
            offset: tornado + m_WhirlOffset,
            bScaling: true
        );
        var delay = float.Lerp(Times.LongJuanFeng_Dead_Time1, Times.LongJuanFeng_Dead_Time2, chance.NextSingle());
        ride.SetDeadData(delay, deadAction: false);
        fish.AddOpt(ride);
    }

    /// <summary>
    /// Kills a fish: it slows down, changes its look, and then disappears or, with <paramref name="hasClip"/>, plays
    /// its death animation.
    /// </summary>
    private static void Die(
        Fish fish,
        float finSpeed,
        in ReductionData curve,
        float lookDelay,
        BlendData look,
        bool hasClip = false
    )
    {
        var death = new FishOptReduction(finSpeed, curve, lookDelay, look);
        death.SetDeadData(delay: 0, deadAction: hasClip);
        fish.AddOpt(death);
    }

    /// <summary>Stops a fish gradually, then strikes it.</summary>
    private void KillByLightning(Fish fish, float lateness, bool isChained)
    {
        var slowingSeconds = float.Lerp(Times.ShanDian_Dead_Time1, Times.ShanDian_Dead_Time2, lateness);
        var struckSeconds = isChained ? 2 : 1.5f;
        var curve = new ReductionData(Speed: 0, Duration1: slowingSeconds, Duration2: struckSeconds, Duration3: 0);
        Die(fish, finSpeed: 0, curve, lookDelay: slowingSeconds, FishSkins.Struck(fish.FishType));
        m_Show!.Mark(fish, SkillMark.Volts, delay: slowingSeconds, life: struckSeconds);
    }

    private void KillByFreezing(Fish fish, float lateness, bool _)
    {
        var frozenSeconds = float.Lerp(Times.BingDong_Dead_Time1, Times.BingDong_Dead_Time2, lateness);
        var curve = new ReductionData(Times.BingDong_Speed, Duration1: 0, Duration2: frozenSeconds, Duration3: 0);
        Die(fish, Times.BingDong_Speed, curve, lookDelay: 0, FishSkins.Frozen);
        m_Show!.Mark(fish, SkillMark.Ice, delay: 0, life: frozenSeconds);
    }

    /// <summary>The fish shakes for a moment, then stops and burns.</summary>
    private void KillByDisaster(Fish fish, float lateness, bool _)
    {
        var shakesAfter = float.Lerp(Times.TianZai_Dead_Time1, Times.TianZai_Dead_Time2, lateness);
        var burningSeconds = float.Lerp(Times.TianZai_Stay_Time1, Times.TianZai_Stay_Time2, lateness);
        var shaking = new FishOptOffset(Times.TianZai_DouDong_Time, PathManager.Instance.File.DouDongPath!)
        {
            Delay = shakesAfter,
        };
        fish.AddOpt(shaking);

        var burnsAfter = shakesAfter + Times.TianZai_DouDong_Time;
        var curve = new ReductionData(
            Times.TianZai_Speed, Duration1: burnsAfter, Duration2: burningSeconds, Duration3: 0
        );
        Die(fish, finSpeed: 0, curve, lookDelay: burnsAfter, FishSkins.Burning, hasClip: true);
        m_Show!.Mark(fish, SkillMark.Fire, delay: burnsAfter, life: burningSeconds);
    }

    /// <summary>Carries out a skill that a player has used, and counts its catch.</summary>
    /// <param name="struck">The fish that the skill hits; null if there are none.</param>
    /// <param name="killFish">Lets one caught fish die as the skill makes it die.</param>
    /// <param name="show">Draws the skill's effect on the whole sea.</param>
    private void Strike(
        NetCmdPack pack,
        byte serverSeat,
        SkillType skill,
        NetFishDeadTime[]? struck,
        KillFish killFish,
        Action show
    )
    {
        var seat = SceneRuntime.ServerToClientSeat(serverSeat);
        if (SceneRuntime.PlayerMgr!.GetPlayer(seat) is null)
            return;
        var roomUI = SceneRuntime.LogicUI!;
        roomUI.GetSkillBar.RecordUsed(skill, seat);
        if (IsLate(pack))
        {
            var caught = struck?.Where(IsCaught);
            ProcessDelayOver(serverSeat, CatchedType.CATCHED_SKILL, (byte)skill, caught);
            return;
        }

        var setting = SkillSetting.Instance.SkillDataList[(int)skill];
        // The cool-down is the same for the whole table, whoever has used the skill.
        roomUI.PlayCD(setting.CDTime, skill);
        show();
        SceneRuntime.PlayerMgr.PlaySkillAvatarEft(seat);
        var record = RecordOf(seat, CatchedType.CATCHED_SKILL, (byte)skill);
        var chains = new CatchLithingList();
        foreach (var hit in struck ?? [])
        {
            if (IsCaught(hit))
                CatchAndKill(hit, record, chains, killFish);
            else
                Freeze(hit.FishID, setting.Reduction);
        }

        Finish(record, chains, chainDelaySeconds: skill == SKILL_DISASTER ? 1 : 0);

        // The freezing skill also hits fish that survive: their time of death is 0, and they thaw again.
        bool IsCaught(NetFishDeadTime hit) => skill != SKILL_FREEZE || hit.DeadTime != 0;
    }

    /// <summary>Freezes a fish that survives. It thaws as it recovers its speed.</summary>
    private static void Freeze(ushort fishID, in ReductionData time)
    {
        if (FishMgr.FindFishByID(fishID) is not { } fish)
            return;

        // A caught fish keeps the modifiers that make it die.
        if (fish.Catched)
            return;

        fish.ClearOpt();
        var thawing = FishSkins.Thawing(factor: 0.8f, time);
        fish.AddOpt(new FishOptReduction(time.Speed, time, delay: 0, thawing));
    }

    /// <summary>Adds a fish to a catch, and lets it die if it is still in the sea.</summary>
    private static void CatchAndKill(
        NetFishDeadTime hit,
        CatchedData record,
        CatchLithingList chains,
        KillFish killFish
    )
    {
        var found = FishMgr.FindFish(hit.FishID);
        if (!found.IsValidFishType)
            return;

        var isTaken = Catches.TryTakeFish(found, record, hit.FishID, hit.nReward, isLate: false);
        if (!isTaken || found.FishObj is not Fish fish)
            return;

        var isChained = hit.LightingFishID != 0;
        if (isChained)
            Catches.AddJump(chains, hit.LightingFishID, fish);
        fish.StopLaugh(false);
        var lateness = hit.DeadTime / 255f;
        killFish(fish, lateness, isChained);
    }

    private static CatchedData RecordOf(byte seat, CatchedType type, byte subType) =>
        new()
        {
            ClientSeat = seat,
            Purse = PlayerRole.Instance.PurseAt(seat),
            CatchType = type,
            SubType = subType,
            RateIndex = SceneRuntime.PlayerMgr!.GetPlayer(seat)!.RateIndex,
        };

    private void Finish(CatchedData record, CatchLithingList chains, float chainDelaySeconds)
    {
        Catches.CountGold(record);
        if (chainDelaySeconds > 0 && chains.LithingList.Count > 0)
            m_LightinData.Add((chains, chainDelaySeconds));
        else
            Catches.ProcessLightingData(chains);
    }

    /// <summary>
    /// Counts the catch of a skill or a laser without showing the effect, because the command is carried out too late.
    /// </summary>
    private static void ProcessDelayOver(
        byte serverSeat,
        CatchedType type,
        byte subType,
        IEnumerable<NetFishDeadTime>? caught
    )
    {
        var seat = SceneRuntime.ServerToClientSeat(serverSeat);
        if (caught is null || SceneRuntime.PlayerMgr!.GetPlayer(seat) is null)
            return;

        var record = RecordOf(seat, type, subType);
        foreach (var hit in caught)
        {
            var found = FishMgr.FindFish(hit.FishID);
            if (found.IsValidFishType)
                Catches.TryTakeFish(found, record, hit.FishID, hit.nReward, isLate: true);
        }

        Catches.CountGold(record);
    }
}
