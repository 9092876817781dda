using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests;

/// <summary>
/// The fish paths that come with the game. People draw them, so they may break what the client and the hall rely on.
/// </summary>
public class ShippedPathsTests
{
    private static readonly FishPathFile m_Sea = Load();

    /// <summary>
    /// Fish must start and end outside the screen. Otherwise they would appear or vanish in the middle of the sea.
    /// </summary>
    [Fact]
    public void Nobody_sees_a_fish_come_or_go()
    {
        foreach (var (launch, fish, path) in Crossings())
            foreach (var time in (float[])[0.0001f, 1])
            {
                path.GetPosRotTimeScaling(time, out var place, out var turn);
                var half = m_Sea.Fish[fish.FishIndex].Size * fish.FishScaling / 2;
                var wide =
                    MathF.Abs(Vector3.Transform(Vector3.UnitX, turn).X) * half.X
                    + MathF.Abs(Vector3.Transform(Vector3.UnitZ, turn).X) * half.Z;
                var isOutside =
                    MathF.Abs(place.X) - wide > place.Z * Lens.Slope * Stage.Width / Stage.Height
                    || MathF.Abs(place.Y) - half.Length() > place.Z * Lens.Slope;
                Assert.True(isOutside, $"Launch {launch}: fish {fish.FishIndex} is seen at {place}, path time {time}.");
            }
    }

    /// <summary>
    /// How much later each fish of a school starts is calculated from the first steps of its path. So all paths of a
    /// school must begin in the same direction.
    /// </summary>
    [Fact]
    public void All_paths_of_a_launch_begin_in_one_direction()
    {
        foreach (var group in m_Sea.Groups.Where(group => group.PathGroupData is null))
            foreach (var path in group.PathList.Select(path => m_Sea.Paths[path].Normal))
                foreach (var place in group.GroupDataArray.SelectMany(school => school.PosList))
                    Assert.InRange(path.GetPathTimeByDist(group.FrontPosition.X, place.X), -1, 0);
    }

    [Fact]
    public void Players_at_the_far_side_see_the_same_upside_down_and_its_belly_below()
    {
        foreach (var (normal, inverted) in m_Sea.Paths)
            for (var time = 0f; time < 1; time += 0.07f)
            {
                normal.GetPosRotTimeScaling(time, out var place, out _);
                inverted.GetPosRotTimeScaling(time, out var other, out var turn);
                Assert.Equal(place with { Y = -place.Y }, other);
                Assert.InRange(Vector3.Transform(Vector3.UnitY, turn).Y, 0.1f, 1);
            }
    }

    [Fact]
    public void There_is_something_for_every_moment()
    {
        Assert.True(
            m_Sea.Paths.Count >= 60
                && m_Sea.PathGroups.Count >= 8
                && m_Sea.Groups.Count >= 60
                && m_Sea.LongJuanFeng.Count > 0
        );
        Assert.All(m_Sea.Fish, fish => Assert.InRange(fish.ClipLength[(int)FishClipType.CLIP_SIWANG], 0.1f, 1));

        var launched = m_Sea.Groups.SelectMany(group =>
            group.PathGroupData is { } one ? [one.FishIndex] : group.GroupDataArray.Select(school => school.FishIndex)
        );
        Assert.Equal(Enumerable.Range(0, m_Sea.Fish.Count).Select(kind => (byte)kind), launched.Distinct().Order());
    }

    private static IEnumerable<(int Launch, FishSchool Fish, PathLinearInterpolator Path)> Crossings() =>
        m_Sea.Groups.SelectMany(
            (layout, launch) =>
                layout.PathGroupData is { } one
                    ? m_Sea.PathGroups[one.PathGroupIndex].Normal.Select(path => (launch, (FishSchool)one, path))
                    : layout.PathList.SelectMany(path =>
                        layout.GroupDataArray.Select(school => (launch, (FishSchool)school, m_Sea.Paths[path].Normal))
                    )
        );

    private static FishPathFile Load()
    {
        var sea = new FishPathFile();
        using var file = new BinaryReader(
            File.OpenRead(Path.Combine(TestClient.Artifacts, "baked/PathRes/NewFishData.bytes"))
        );
        Assert.True(sea.Read(file));
        return sea;
    }
}
