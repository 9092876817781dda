using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Pulls the fish onto another path and spins it along that path: up a tornado, or away with a wave.</summary>
/// <param name="transRotate">Spin around the vertical axis while the fish is pulled to the path, in degrees a
/// second.</param>
/// <param name="pathRotate">Spin around the fish's own vertical axis once it is on the path, in degrees a
/// second.</param>
/// <param name="speed">Speed on the path, like <see cref="FishSchool.Speed"/>.</param>
/// <param name="transTime">Seconds until the fish reaches the path.</param>
/// <param name="offset">Position of the path in the world.</param>
/// <param name="bScaling">True if the fish shrinks as it moves along the path.</param>
public sealed class FishOptPath(
    PathLinearInterpolator path,
    float transRotate,
    float pathRotate,
    float speed,
    float transTime,
    Vector3 offset,
    bool bScaling
) : IFishOpt
{
    private Vector3 m_StartPos;
    private Vector3 m_EndPos;
    private float m_Time;
    private float m_Scaling;

    /// <summary>Path time at which the modifier ends: 1 would be the end of the path.</summary>
    private float m_DeadTime;
    private bool m_IsOnPath;

    protected internal override void Init(Fish fish)
    {
        m_DeadTime = 0.6f + 0.3f * fish.Tank.Chance.NextSingle();
        m_Scaling = fish.Scale;
        m_StartPos = fish.Position;
        m_EndPos = Vector3.Transform(path.GetPos(0), path.WorldMatrix) + offset;
        fish.WorldOffset = offset;
        // Keeps the fish off the path until it has been pulled there.
        fish.Controller.ResetController(path, speed, time: float.MinValue, laughTime: 0);
    }

    protected internal override bool Update(float delta, Fish fish)
    {
        m_Time += delta;
        if (m_Time < transTime)
        {
            fish.Position = Vector3.Lerp(m_StartPos, m_EndPos, m_Time / transTime);
            fish.Rotation = Whirl(transRotate);
            return true;
        }

        if (!m_IsOnPath)
        {
            fish.Controller.Time = 0;
            m_IsOnPath = true;
        }

        fish.OrgRot = Whirl(pathRotate);
        if (bScaling)
        {
            // The fish shrinks from its full size at the start of the path to nothing at the end. A path time below 0
            // means that another path is pulling the fish to its start: until then, it keeps its full size.
            var remainingPath = 1 - fish.Time;
            fish.Scale = m_Scaling * Math.Min(1, remainingPath);
        }
        return fish.Time < m_DeadTime;
    }

    private Quaternion Whirl(float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_Time * degrees * (MathF.PI / 180));
}
