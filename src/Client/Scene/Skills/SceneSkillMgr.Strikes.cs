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
    /// Offset from a tornado's position in <see cref="m_Pos"/> to the point around which the fish are whirled.
    /// </summary>
    private static readonly Vector3 m_Hold = new(0, 50, 0);

    private static readonly Vector3[] m_Pos = [new(-13, -62, 1132), new(-173, -102, 900), new(128, -98, 948)];

    private static FishDeadTimeData Times => FishSetting.Instance.FishDeadTime;

    /// <summary>Index of the tornado nearest to a fish, which is the one that draws it in.</summary>
    public static int NearestTornado(Vector2 fish)
    {
        var nearest = 0;
        for (var i = 1; i < m_Pos.Length; i++)
            if (
                Vector2.DistanceSquared(fish, m_Pos[i].AsVector2())
                <= Vector2.DistanceSquared(fish, m_Pos[nearest].AsVector2())
            )
                nearest = i;
        return nearest;
    }

    public void UseSkillTornado(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillTornado)pack.cmd;
        Strike(
            pack,
            cmd.Seat,
            SKILL_TORNADO,
            cmd.fishID,
            (fish, _, _) =>
            {
                var chance = fish.Tank.Chance;
                var whirls = PathManager.Instance.File.LongJuanFeng;
                var ride = new FishOptPath(
                    whirls[chance.Next(whirls.Count)],
                    -chance.Next(1000, 2000),
                    -chance.Next(3000, 5000),
                    chance.Next(4, 8),
                    0.3f + 0.3f * chance.NextSingle(),
                    m_Pos[NearestTornado(fish.Position.AsVector2())] + m_Hold,
                    true
                );
                ride.SetDeadData(
                    float.Lerp(Times.LongJuanFeng_Dead_Time1, Times.LongJuanFeng_Dead_Time2, chance.NextSingle()),
                    false
                );
                fish.AddOpt(ride);
            },
            () => m_Show!.Tornado(m_Pos)
        );
    }

    public void UseSkillLighting(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLighting)pack.cmd;
        Strike(
            pack,
            cmd.Seat,
            SKILL_LIGHTING,
            cmd.FishID,
            (fish, late, isChained) =>
            {
                var slows = float.Lerp(Times.ShanDian_Dead_Time1, Times.ShanDian_Dead_Time2, late);
                var stays = isChained ? 2 : 1.5f;
                Die(fish, 0, new(0, slows, stays, 0), slows, FishSkins.Struck(fish.FishType));
                m_Show!.Mark(fish, SkillMark.Volts, slows, stays);
            },
            () => m_Show!.Lightning()
        );
    }

    public void UseSkillFreeze(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillFreeze)pack.cmd;
        Strike(
            pack,
            cmd.Seat,
            SKILL_FREEZE,
            cmd.FishID,
            (fish, late, _) =>
            {
                var stays = float.Lerp(Times.BingDong_Dead_Time1, Times.BingDong_Dead_Time2, late);
                Die(fish, Times.BingDong_Speed, new(Times.BingDong_Speed, 0, stays, 0), 0, FishSkins.Frozen);
                m_Show!.Mark(fish, SkillMark.Ice, 0, stays);
            },
            () => m_Show!.Freeze()
        );
    }

    public void UseSkillDisaster(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillDisaster)pack.cmd;
        Strike(
            pack,
            cmd.Seat,
            SKILL_DISASTER,
            cmd.FishID,
            (fish, late, _) =>
            {
                var shakes = float.Lerp(Times.TianZai_Dead_Time1, Times.TianZai_Dead_Time2, late);
                var burns = float.Lerp(Times.TianZai_Stay_Time1, Times.TianZai_Stay_Time2, late);
                fish.AddOpt(
                    new FishOptOffset(Times.TianZai_DouDong_Time, PathManager.Instance.File.DouDongPath!)
                    {
                        Delay = shakes,
                    }
                );
                shakes += Times.TianZai_DouDong_Time;
                Die(fish, 0, new(Times.TianZai_Speed, shakes, burns, 0), shakes, FishSkins.Burning, hasClip: true);
                m_Show!.Mark(fish, SkillMark.Fire, shakes, burns);
            },
            () => m_Show!.Disaster()
        );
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
        death.SetDeadData(0, hasClip);
        fish.AddOpt(death);
    }

    /// <param name="kill">Animates the death of one fish. Gets the fish, how late it dies (0 to 1), and whether
    /// lightning has jumped to it from another fish.</param>
    private void Strike(
        NetCmdPack pack,
        byte serverSeat,
        SkillType skill,
        NetFishDeadTime[]? struck,
        Action<Fish, float, bool> kill,
        Action show
    )
    {
        var seat = SceneRuntime.ServerToClientSeat(serverSeat);
        if (SceneRuntime.PlayerMgr!.GetPlayer(seat) is null)
            return;
        var bar = SceneRuntime.LogicUI!;
        bar.GetSkillBar.RecordUsed(skill, seat);
        // The freezing skill also hits fish that survive: their time of death is 0, and they thaw again.
        var onlyFreezes = skill == SKILL_FREEZE;
        if (IsLate(pack))
        {
            ProcessDelayOver(
                serverSeat,
                CatchedType.CATCHED_SKILL,
                (byte)skill,
                onlyFreezes ? struck?.Where(static one => one.DeadTime != 0) : struck
            );
            return;
        }

        var setting = SkillSetting.Instance.SkillDataList[(int)skill];
        bar.PlayCD(setting.CDTime, skill);
        show();
        SceneRuntime.PlayerMgr.PlaySkillAvatarEft(seat);
        var record = RecordOf(seat, CatchedType.CATCHED_SKILL, (byte)skill);
        var chains = new CatchLithingList();
        foreach (var one in struck ?? [])
            if (onlyFreezes && one.DeadTime == 0)
                Freeze(one.FishID, setting.Reduction);
            else
                Kill(one, record, chains, kill);
        Finish(record, chains, skill == SKILL_DISASTER ? 1 : 0);
    }

    private static void Freeze(ushort fishID, in ReductionData time)
    {
        if (FishMgr.FindFishByID(fishID) is { } fish && fish.ClearOpt())
            fish.AddOpt(new FishOptReduction(time.Speed, time, 0, FishSkins.Thawing(0.8f, time)));
    }

    private static void Kill(
        NetFishDeadTime one,
        CatchedData record,
        CatchLithingList chains,
        Action<Fish, float, bool> kill
    )
    {
        var found = FishMgr.FindFish(one.FishID);
        if (
            !found.IsValidFishType
            || !Catches.Take(found, record, one.FishID, one.nReward, isLate: false)
            || found.FishObj is not Fish fish
        )
            return;
        if (one.LightingFishID != 0 && FishMgr.FindFishByID(one.LightingFishID) is { } main)
            chains.AddSubFish(main, fish);
        fish.StopLaugh(false);
        kill(fish, one.DeadTime / 255f, one.LightingFishID != 0);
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

    private void Finish(CatchedData record, CatchLithingList chains, float chainDelay)
    {
        SceneRuntime.ComputeGoldNum(record);
        SceneRuntime.SceneLogic!.CatchFish(record);
        if (chainDelay > 0 && chains.LithingList.Count > 0)
            m_LightinData.Add((chains, chainDelay));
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
        if (caught is null || SceneRuntime.PlayerMgr!.GetPlayer(seat) is not { } player)
            return;
        var record = new CatchedData
        {
            ClientSeat = seat,
            Purse = PlayerRole.Instance.PurseAt(seat),
            CatchType = type,
            SubType = subType,
            RateIndex = player.RateIndex,
        };
        foreach (var fish in caught)
            if (FishMgr.FindFish(fish.FishID) is { IsValidFishType: true } found)
                Catches.Take(found, record, fish.FishID, fish.nReward, isLate: true);
        SceneRuntime.ComputeGoldNum(record);
        SceneRuntime.SceneLogic!.CatchFish(record);
    }
}
