using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A running effect: hidden until its delay has passed, then shown for its lifetime. It can follow a moving object.
/// </summary>
public sealed class GlobalEffectData : ILifeTimer
{
    public GlobalEffectData(Node? effect, float delay, float life, float scaling)
        : this(null, effect, delay, life, null, scaling) { }

    /// <param name="posConvert">Converts the position of <paramref name="host"/> into that of the effect; null if they
    /// are the same.</param>
    public GlobalEffectData(
        IGlobalEffect? host,
        Node? effect,
        float delay,
        float life,
        Func<Vector3, Vector3>? posConvert,
        float scaling
    )
    {
        EffectHost = host;
        EffectObj = effect;
        Delay = delay;
        Life = life;
        PosConvert = posConvert;
        Scaling = scaling;
        Active = delay <= 0;
        if (EffectObj is not null)
            EffectObj.Shown = Active;
        if (Active)
            SetScaling(scaling);
    }

    /// <summary>
    /// The effect's node. If it is null or has been removed by other code, only the time continues to run.
    /// </summary>
    public Node? EffectObj { get; }

    public IGlobalEffect? EffectHost { get; }

    public Func<Vector3, Vector3>? PosConvert { get; }

    public Vector3 Offset { get; set; }

    public float Delay { get; set; }

    public float Life { get; set; }

    /// <summary>
    /// Seconds since the effect was added to <see cref="GlobalEffectMgr"/>. Code that doesn't add it there must count
    /// them itself.
    /// </summary>
    public float Time { get; set; }

    public bool Active { get; private set; }

    public float Scaling { get; set; }

    public float LifeTime => Time;

    public bool IsEnd => Time >= Life + Delay;

    /// <summary>Multiplies the initial size of the effect's particles.</summary>
    public void SetScaling(float scl)
    {
        if (EffectObj is { Gone: false })
            foreach (var particles in EffectObj.All<IParticles>())
                particles.StartSize *= scl;
    }

    internal void Update(float delta)
    {
        Time += delta;
        if (!Active && Time < Delay)
            return;
        Follow();
        if (Active)
            return;
        Active = true;
        if (EffectObj is { Gone: false })
            EffectObj.Shown = true;
        SetScaling(Scaling);
    }

    private void Follow()
    {
        if (EffectHost is null || EffectObj is not { Gone: false })
            return;
        var position = PosConvert?.Invoke(EffectHost.Position) ?? EffectHost.Position;
        position += Offset;
        // Converts the position into the space of the effect's parent.
        if (EffectObj.Parent is { } parent && Matrix4x4.Invert(parent.World, out var toParent))
            position = Vector3.Transform(position, toParent);
        EffectObj.Place = position;
    }
}
