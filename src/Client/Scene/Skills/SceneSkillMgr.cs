using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>
/// Carries out what the hall decides about the fish: catches, slow-downs, and the wave that clears the sea. Only the
/// hall decides what is caught.
/// </summary>
public sealed partial class SceneSkillMgr
{
    private readonly List<(CatchLithingList Chains, float DelayTime)> m_LightinData = [];
    private SkillShow? m_Show;

    private static SceneFishMgr FishMgr => SceneRuntime.FishMgr!;

    public void Init() => m_Show = new();

    public void Update(float delta)
    {
        for (var i = m_LightinData.Count - 1; i >= 0; i--)
        {
            var (chains, delay) = m_LightinData[i];
            delay -= delta;
            if (delay > 0)
            {
                m_LightinData[i] = (chains, delay);
                continue;
            }

            m_LightinData.RemoveAt(i);
            Catches.ProcessLightingData(chains);
        }

        foreach (var rapidFire in m_LauncherCrazyRate)
            rapidFire.Update(delta);
        m_Show?.Update(delta);
    }

    public void Shutdown()
    {
        foreach (var seat in m_LauncherCrazyRate)
            seat.ShutDown();
        m_Show?.Shutdown();
        m_Show = null;
    }

    /// <summary>Handles the hits of a bullet.</summary>
    public void FishCatched(NetCmdPack pack)
    {
        var cmd = (NetCmdCatched)pack.cmd;
        Catches.Add(cmd.BulletID, cmd.Fishs, IsLate(pack), isFreezing: false);
    }

    /// <summary>Handles the hits of a freezing bullet.</summary>
    public void FishCatchedByFreeze(NetCmdPack pack)
    {
        var cmd = (NetCmdBulletReduction)pack.cmd;
        Catches.Add(cmd.BulletID, cmd.FishID, IsLate(pack), isFreezing: true);
    }

    /// <summary>Slows down the fish that a laser has hit.</summary>
    public void Reduction(NetCmdPack pack)
    {
        var cmd = (NetCmdReduction)pack.cmd;
        if (IsLate(pack))
            return;

        if (LauncherSetting.Instance.LauncherDataList.ElementAtOrDefault(cmd.LaserType) is not { } laser)
            return;

        foreach (var id in cmd.FishID ?? [])
        {
            if (FishMgr.FindFishByID(id) is not { } fish)
                continue;

            // A caught fish keeps the modifiers that make it die, and isn't slowed down.
            var isFree = fish.ClearOpt();
            if (isFree)
                fish.AddOpt(new FishOptReduction(laser.LaserReduction.Speed, laser.LaserReduction));
        }
    }

    /// <summary>Clears the sea before a large school of fish arrives.</summary>
    public void ClearScene(NetCmdPack pack)
    {
        const byte leftToRight = 0;
        const byte withoutWave = 2;
        var type = ((NetCmdClearScene)pack.cmd).ClearType;
        if (IsLate(pack) || type == withoutWave)
        {
            FishMgr.ClearAllFish();
            return;
        }
        SceneRuntime.SceneLogic!.SetClearScene();
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_ClearFish);
        var isLeftToRight = type == leftToRight;
        var wave = ClearWave.Show(isLeftToRight);

        var path = PathManager.Instance.File.BoLang!;
        var direction = isLeftToRight ? Matrix4x4.Identity : Matrix4x4.CreateRotationY(MathF.PI);
        path.SetWorldMatrix(direction);
        FishMgr.BackupFishList();
        foreach (var fish in FishMgr.BackFishList)
        {
            // A caught fish dies where it is.
            if (fish.IsDelay || fish.Catched)
                continue;

            // The wave sweeps the fish away when it arrives there.
            fish.ClearOpt();
            fish.ExtraData = ClearWave.Mark(fish);
            fish.AddOpt(new FishOptTimer(wave, path, isLeftToRight));
        }
    }

    /// <summary>
    /// True if a command is carried out so long after its arrival that its effect must not be shown: the room looks
    /// different by now.
    /// </summary>
    private static bool IsLate(NetCmdPack pack) =>
        unchecked(Utility.GetTickCount() - pack.tick) >= ConstValue.FISH_OVER_TIME;
}
