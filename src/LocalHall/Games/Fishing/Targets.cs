using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The fish that can be hit at this moment.</summary>
public sealed class Targets(SceneFishMgr fish)
{
    private readonly List<(Fish Fish, Vector2 Pos, float Reach)> m_Seen = [];

    public IReadOnlyList<(Fish Fish, Vector2 Pos, float Reach)> Seen => m_Seen;

    public void Look()
    {
        m_Seen.Clear();
        foreach (var one in fish.FishList)
        {
            if (one.IsDelay || one.Time <= 0)
                continue;
            var pos = one.ScreenPos;
            var reach = one.Data.Size.Length() * one.Scale / 2 * Lens.Scale(MathF.Max(one.Position.Z, 1));
            if (pos.X > -reach && pos.X < Stage.Width + reach && pos.Y > -reach && pos.Y < Stage.Height + reach)
                m_Seen.Add((one, pos, reach));
        }
    }

    /// <summary>The foremost fish at a point of the screen; null if there is none.</summary>
    /// <param name="onlyID">The only fish that counts; 0 for all.</param>
    public Fish? At(Vector2 point, ushort onlyID)
    {
        Fish? first = null;
        foreach (var (one, pos, reach) in m_Seen)
            if (
                (onlyID == 0 || one.FishID == onlyID)
                && (first is null || one.Position.Z < first.Position.Z)
                && Vector2.DistanceSquared(pos, point) <= reach * reach
                && one.Covers(point)
            )
                first = one;
        return first;
    }

    public void Remove(Fish one) => m_Seen.RemoveAll(seen => seen.Fish == one);
}
