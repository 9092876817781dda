using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

/// <summary>A swimming fish as a command, for players who join or return: where it is, what holds it up, what slows it down.</summary>
internal static class FishSync
{
    private const byte NoPackage = 255;
    private const float PerSecond = 1000, PerDuration = 10, PerSpeed = 255;

    public static NetCmdSyncFish Of(Fish fish)
    {
        var (path, slow) = (fish.Controller.PathEvent, fish.Controller.TimeController.DelayData);
        var cmd = new NetCmdSyncFish
        {
            FishID = fish.FishID,
            GroupID = fish.Place.GroupID,
            FishTime = fish.Time,
            PathGroup = fish.Place.PathGroup,
            PathIdx = fish.Place.PathIdx,
            IsActiveEvent = path.IsActive || !path.HasMet(fish.Controller.CurrentNodeIndex),
            ElapsedTime = (ushort)(path.CurElapsedTime * PerSecond),
            DelayType = (byte)slow.DelayType,
            DelayScaling = (byte)(slow.Reduction.Speed * PerSpeed),
            DelayDuration1 = (byte)MathF.Round(slow.Reduction.Duration1 * PerDuration),
            DelayDuration2 = (byte)MathF.Round(slow.Reduction.Duration2 * PerDuration),
            DelayDuration3 = (byte)MathF.Round(slow.Reduction.Duration3 * PerDuration),
            DelayCurrentTime = (ushort)(slow.CurrentTime * PerSecond),
            Package = fish.PackageType ?? NoPackage,
        };
        cmd.SetCmdType(NetCmdType.CMD_SYNC_FISH);
        return cmd;
    }

    /// <summary>Brings a fish that was made at the command's path time to the command's state.</summary>
    /// <param name="age">Seconds since the server sent it.</param>
    public static void Bring(Fish fish, NetCmdSyncFish cmd, float age)
    {
        if (cmd.Package != NoPackage)
            fish.PackageType = cmd.Package;

        // What held it up at the server has gone on since then: a room may load for seconds before it reads this.
        fish.Controller.CheckCurrentEvent(cmd.IsActiveEvent);
        if (fish.Controller.PathEvent.IsActive)
            fish.Controller.PathEvent.CurElapsedTime = Utility.TickToFloat(cmd.ElapsedTime);
        if (cmd.DelayType != 0)
        {
            Span<float> durations = stackalloc float[3];
            Utility.ReductionToFloat(cmd.DelayScaling, cmd.DelayDuration1, cmd.DelayDuration2, cmd.DelayDuration3, out var speed, durations);
            fish.Controller.TimeController.AddSkillTimeScaling(
                new(speed, durations[0], durations[1], durations[2]), (FISH_DELAY_TYPE)cmd.DelayType, Utility.TickToFloat(cmd.DelayCurrentTime));
        }
        fish.Update(age);
    }
}
