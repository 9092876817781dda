/*
 * Steps the effect manager by hand and checks when effects appear, where they are and when their
 * nodes go. Each test hangs nodes on the stage of its own client, hands them over with AddEffect,
 * and then calls Update with the seconds that pass. The outcome is read from the nodes, not from
 * the manager.
 */
using System.Numerics;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.Resources;

public sealed class GlobalEffectMgrTests : IDisposable
{
    private readonly RunningClient m_Client = new(new HeadlessHost());

    private static GlobalEffectMgr Effects => GlobalEffectMgr.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void An_effect_waits_shows_and_goes()
    {
        var effect = NewEffect();
        var sparks = new Node("Sparks", effect).Add(new Sparks { StartSize = 3 });
        Effects.AddEffect(new(effect, delay: 0.5f, life: 1, scaling: 2));

        Effects.Update(0.25f);
        Assert.Equal((false, 3), (effect.Shown, sparks.StartSize));
        Effects.Update(0.25f);
        // 1.25 s have passed: the effect appeared at 0.5 and must end at 1.5, its delay plus its
        // life. The size goes from 3 to 6 when it appears, not when it is added.
        Effects.Update(0.75f);
        Assert.Equal((true, 6), (effect.Shown, sparks.StartSize));
        Effects.Update(0.25f);
        Assert.True(effect.Gone);
    }

    [Fact]
    public void When_one_ends_the_others_lose_and_gain_no_time()
    {
        Node[] nodes = [NewEffect(), NewEffect(), NewEffect(), NewEffect()];
        // The first and the last end in the same update, with others between them, so a removal
        // that skips or repeats a neighbour would change the counts.
        float[] lives = [1, 3, 2, 1];
        foreach (var (node, life) in nodes.Zip(lives))
            Effects.AddEffect(new(node, 0, life, 1));

        var left = new List<int>();
        for (var second = 0; second < 3; second++)
        {
            Effects.Update(1);
            left.Add(nodes.Count(node => !node.Gone));
        }
        Assert.Equal([2, 1, 0], left);
    }

    [Fact]
    public void An_effect_follows_its_host_wherever_it_hangs()
    {
        var effect = new Node("Effect", m_Client.Stage.Windows);
        var fish = new Fish { Position = new(0, 0, 220) };
        Effects.AddEffect(
            new(fish, effect, 0, 5, GlobalEffectPosConverter.LightingPosConvert, 1) { Offset = new(0, 1, 0) }
        );

        fish.Position = new(20, -10, 220);
        Effects.Update(0.1f);
        // The converter halves this position to (10, -5, 110), and the offset is added after that,
        // which gives y = -4.
        Assert.True(Vector3.Distance(new(10, -4, 110), effect.World.Translation) < 0.001f);

        // The effect's node may already have been removed by other code.
        effect.Drop();
        // Nothing is asserted afterwards; the update just must not throw.
        Effects.Update(0.1f);
    }

    [Fact]
    public void Clearing_takes_those_that_still_wait()
    {
        var effect = NewEffect();
        // With a delay of 5 and no update, this effect is still waiting when Clear is called.
        Effects.AddEffect(new(effect, 5, 5, 1));
        Effects.Clear();
        Assert.True(effect.Gone);
    }

    private Node NewEffect() => new("Effect", m_Client.Stage.World);

    private sealed class Fish : IGlobalEffect
    {
        public Vector3 Position { get; set; }
    }

    private sealed class Sparks : Component, IParticles
    {
        public float StartSize { get; set; }
    }
}
