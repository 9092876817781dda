using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Waits until the wave that crosses the screen reaches the fish, then lets the wave carry it away.</summary>
/// <param name="timer">Running time of the wave.</param>
/// <param name="path">Path on which the wave carries the fish away.</param>
public sealed class FishOptTimer(ILifeTimer timer, PathLinearInterpolator path, bool leftToRight) : IFishOpt
{
    protected internal override void Init(Fish fish) { }

    protected internal override bool Update(float delta, Fish fish)
    {
        // Fractions of the screen's width: the fish's position, and how far the wave has to come to reach it.
        var x = fish.ScreenPos.X / Stage.Width;
        var distance = leftToRight ? x : 1 - x;
        var arrival = ClearWave.FirstSeconds + ClearWave.ScreenSeconds * distance;
        var hasArrived = timer.IsEnd || timer.LifeTime >= arrival;
        if (!hasArrived)
            return true;

        fish.StopLaugh(false);
        // Ends the effect that has marked the fish since the wave began.
        fish.ExtraData?.Life = 0;
        fish.ExtraData = null;
        // The rotations are in degrees a second, and the speed is like that of a school.
        var chance = fish.Tank.Chance;
        var spinOnTheWay = -chance.Next(100, 200);
        var spinOnPath = -chance.Next(300, 500);
        var depthFactor = Math.Max(1, fish.Position.Z / 1000); // a fish far from the player swims faster
        var speed = depthFactor * chance.Next(15, 20);
        var ride = new FishOptPath(
            path,
            transRotate: spinOnTheWay,
            pathRotate: spinOnPath,
            speed,
            transTime: 0,
            offset: fish.Position,
            bScaling: true
        );
        ride.SetDeadData(delay: 0, deadAction: false);
        fish.AddOpt(ride);
        return false;
    }
}
