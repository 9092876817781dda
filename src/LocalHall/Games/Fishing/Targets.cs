using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The fish that can be hit at this moment.</summary>
public sealed class Targets(SceneFishMgr scene)
{
    private readonly List<(Fish Fish, Vector2 Pos, float Reach)> m_InSight = [];

    public IReadOnlyList<(Fish Fish, Vector2 Pos, float Reach)> InSight => m_InSight;

    public void Update()
    {
        m_InSight.Clear();
        foreach (var fish in scene.FishList)
        {
            if (fish.IsDelay || fish.Time <= 0)
                continue;
            // Half of the fish's diagonal, as large as it appears on the screen.
            var depth = MathF.Max(fish.Position.Z, 1);
            var reach = fish.Data.Size.Length() * fish.Scale / 2 * Lens.Scale(depth);
            var pos = fish.ScreenPos;
            var isInWidth = pos.X > -reach && pos.X < Stage.Width + reach;
            var isInHeight = pos.Y > -reach && pos.Y < Stage.Height + reach;
            if (isInWidth && isInHeight)
                m_InSight.Add((fish, pos, reach));
        }
    }

    /// <summary>The foremost fish at a point of the screen; null if there is none.</summary>
    /// <param name="onlyID">The only fish that counts; 0 for all.</param>
    public Fish? FindAt(Vector2 point, ushort onlyID)
    {
        Fish? first = null;
        foreach (var (fish, pos, reach) in m_InSight)
        {
            if (onlyID != 0 && fish.FishID != onlyID)
                continue;
            var isInFront = first is null || fish.Position.Z < first.Position.Z;
            var isNear = Vector2.DistanceSquared(pos, point) <= reach * reach;
            if (isInFront && isNear && fish.Covers(point))
                first = fish;
        }
        return first;
    }

    public void Remove(Fish fish) => m_InSight.RemoveAll(seen => seen.Fish == fish);
}
