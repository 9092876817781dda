using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

/// <summary>
/// Converts a swimming fish to a command and back, for players who join or return: its position, current stay or taunt,
/// slow-down, and chest or card.
/// </summary>
internal static class FishSync
{
    private const byte NoPackage = 255;

    /// <summary>Units of the command: milliseconds, tenths of a second, and 255ths of the full speed.</summary>
    private const float PerSecond = 1000;
    private const float PerDuration = 10;
    private const float PerSpeed = 255;

    public static NetCmdSyncFish Describe(Fish fish)
    {
        var pathEvent = fish.Controller.PathEvent;
        var slowDown = fish.Controller.TimeController.DelayData;
        // The event is a stay or a taunt at the fish's current node.
        var hasEventBegun = pathEvent.HasBegunAt(fish.Controller.CurrentNodeIndex);
        var isEventAheadOrRunning = !hasEventBegun || pathEvent.IsActive;
        var cmd = new NetCmdSyncFish
        {
            FishID = fish.FishID,
            GroupID = fish.Place.GroupID,
            FishTime = fish.Time,
            PathGroup = fish.Place.PathGroup,
            PathIdx = fish.Place.PathIdx,
            IsActiveEvent = isEventAheadOrRunning,
            ElapsedTime = (ushort)(pathEvent.CurElapsedTime * PerSecond),
            DelayType = (byte)slowDown.DelayType,
            DelayScaling = (byte)(slowDown.Reduction.Speed * PerSpeed),
            DelayDuration1 = (byte)MathF.Round(slowDown.Reduction.Duration1 * PerDuration),
            DelayDuration2 = (byte)MathF.Round(slowDown.Reduction.Duration2 * PerDuration),
            DelayDuration3 = (byte)MathF.Round(slowDown.Reduction.Duration3 * PerDuration),
            DelayCurrentTime = (ushort)(slowDown.CurrentTime * PerSecond),
            Package = fish.PackageType ?? NoPackage,
        };
        cmd.SetCmdType(NetCmdType.CMD_SYNC_FISH);
        return cmd;
    }

    /// <summary>
    /// Brings a fish that was created at the command's path time into the state that the command describes.
    /// </summary>
    /// <param name="age">Seconds since the hall sent the command.</param>
    public static void Restore(Fish fish, NetCmdSyncFish cmd, float age)
    {
        if (cmd.Package != NoPackage)
            fish.PackageType = cmd.Package;

        // Restores the fish's stay or taunt, which has gone on since the command was sent: a room may load for seconds
        // before the client handles the command.
        fish.Controller.CheckCurrentEvent(cmd.IsActiveEvent);
        if (fish.Controller.PathEvent.IsActive)
            fish.Controller.PathEvent.CurElapsedTime = Utility.TickToFloat(cmd.ElapsedTime);
        RestoreSlowDown(fish.Controller.TimeController, cmd);
        fish.Update(age);
    }

    private static void RestoreSlowDown(PathTimeController fishTime, NetCmdSyncFish cmd)
    {
        var delayType = (FISH_DELAY_TYPE)cmd.DelayType;
        if (delayType == FISH_DELAY_TYPE.DELAY_NONE)
            return;

        Span<float> durations = stackalloc float[3];
        Utility.ReductionToFloat(
            cmd.DelayScaling, cmd.DelayDuration1, cmd.DelayDuration2, cmd.DelayDuration3, out var speed, durations
        );
        var reduction = new ReductionData(speed, durations[0], durations[1], durations[2]);
        var passedSeconds = Utility.TickToFloat(cmd.DelayCurrentTime);
        fishTime.AddSkillTimeScaling(reduction, delayType, passedSeconds);
    }
}
