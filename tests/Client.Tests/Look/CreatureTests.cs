/*
 * Checks the list of creature kinds, the motion clips of each kind, and a relief's trip through
 * its file format. The kinds are loaded once into a static list that all the tests read. A test
 * that needs other values takes a copy using `with`, so the shared kinds stay as they were loaded.
 */
using System.Numerics;
using Dorvane.Bake.Look;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Tests.Look;

public class CreatureTests
{
    private static readonly IReadOnlyList<Creature> m_Kinds = Creatures.Kinds(
        Path.Combine(TestClient.Artifacts, "../assets")
    );

    // The server identifies fish by number. If the 30th were missing, the client couldn't show it.
    [Fact]
    public void There_are_30_kinds() => Assert.Equal(30, m_Kinds.DistinctBy(kind => kind.Id).Count());

    [Fact]
    public void After_a_taunt_or_an_attack_all_swim_on_without_a_jump_and_the_dead_are_gone_within_a_second() =>
        Assert.All(m_Kinds, kind =>
        {
            // Joint positions are in the drawing's coordinates. Dividing them by 400 brings them close enough to the body
            // for this test.
            var motion = kind.Motion with
            {
                Joints = [.. kind.Motion.Joints.Select(joint => joint with { At = joint.At / 400 })],
            };
            // The first and last moment of each clip are compared with plain swimming at the same
            // 0.7, so a clip has to begin and end in the swimming pose.
            foreach (var clip in (ReadOnlySpan<ReliefClip>)[ReliefClip.Taunt, ReliefClip.Attack])
                foreach (var seconds in (ReadOnlySpan<float>)[0, motion.Seconds(clip)])
                    for (var joint = 0; joint <= motion.Joints.Length; joint++)
                    {
                        // The loop includes Joints.Length itself, so one index more than there are
                        // joints is tried.
                        var corner = new ReliefCorner(new(-0.3f, 0.1f, 0.05f), default, 1, joint, 0.1f);
                        Assert.InRange(
                            Vector3.Distance(Place(motion.At(0.7f), corner), Place(motion.At(0.7f, clip, seconds), corner)),
                            0,
                            0.001f
                        );
                    }

            var death = motion.Seconds(ReliefClip.Death);
            Assert.InRange(death, 0.3f, 1);
            // A determinant near 0 means that Stand flattens the body to no volume, so nothing of
            // it is left to see.
            Assert.InRange(motion.At(0, ReliefClip.Death, death).Stand.GetDeterminant(), -0.001f, 0.001f);
        });

    [Fact]
    public void A_creature_comes_back_from_its_file_with_as_many_sizes_as_asked()
    {
        var kind = m_Kinds.Single(kind => kind.Id == "crab") with { Texture = 64 };
        var carved = Sculptor.Carve(Creatures.Paint(kind), kind);
        var file = new MemoryStream();
        carved.Write(file);

        // Writing leaves the stream at its end, where Read would find nothing.
        file.Position = 0;
        var read = Relief.Read(file, skip: 1);

        Assert.Equal(carved.Motion.Swim, read.Motion.Swim);
        Assert.Equal(carved.Motion.Joints, read.Motion.Joints);
        Assert.Equal(carved.Motion.Death, read.Motion.Death);
        Assert.Equal(carved.Fine.Corners, read.Fine.Corners);
        Assert.Equal(carved.Coarse.Indices, read.Coarse.Indices);
        Assert.Equal(
            carved.Colours.Skip(1).Select(picture => (picture.Width, picture.Height)),
            read.Colours.Select(picture => (picture.Width, picture.Height))
        );
        // The first picture was skipped in reading, so index 0 here matches index 1 of the carved
        // relief.
        Assert.Equal(carved.Colours[1].Values, read.Colours[0].Values);
        Assert.Equal(carved.Normals[1].Values, read.Normals[0].Values);
    }

    private static Vector3 Place(in ReliefPose pose, in ReliefCorner corner) =>
        Vector3.Transform(pose.Bend(corner, out _), pose.Stand);
}
