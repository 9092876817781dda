using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Draws creatures with one call each. Their triangles are sorted from far to near, so they need no depth buffer, and
/// soft edges blend correctly.
/// </summary>
internal sealed unsafe class ReliefPainter : IDisposable
{
    private readonly GL m_Gl;
    private readonly bool m_IsRich;
    private readonly ReliefShader m_Plain;
    private readonly ReliefShader m_Skinned;
    private readonly Dictionary<Relief, ReliefOnCard> m_Bodies = [];
    private readonly SkinsOnCard m_Skins;
    private ReliefOnCard? m_BoundBody;
    private ReliefShader? m_UsedShader;
    private float m_Seconds;

    public ReliefPainter(GL gl, bool isRich)
    {
        m_Gl = gl;
        m_IsRich = isRich;
        m_Plain = new(gl, isRich, hasSkins: false);
        m_Skinned = new(gl, isRich, hasSkins: true);
        m_Skins = new(gl);
    }

    /// <summary>
    /// Call before the first of several creatures, and again if anything else was drawn in between, since that uses
    /// other shaders.
    /// </summary>
    public void Begin(float seconds)
    {
        m_BoundBody = null;
        m_UsedShader = null;
        m_Seconds = seconds;
        m_Gl.Enable(EnableCap.CullFace);
        // The world's z axis points away from the viewer, so triangles that run anticlockwise in a creature's mesh run
        // clockwise on the screen.
        m_Gl.FrontFace(FrontFaceDirection.CW);
    }

    public void End() => m_Gl.Disable(EnableCap.CullFace);

    public void Draw(Relief relief, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        if (!m_Bodies.TryGetValue(relief, out var body))
        {
            body = new(m_Gl, relief, m_IsRich);
            m_Bodies[relief] = body;
        }
        if (body != m_BoundBody)
        {
            m_BoundBody = body;
            body.Bind();
        }

        var shader = wash is { Way: WashWay.Tint, Under: null } ? m_Plain : m_Skinned;
        if (shader != m_UsedShader)
        {
            m_UsedShader = shader;
            shader.Use(Lens.Projection, m_Seconds);
        }
        m_Skins.Bind(wash.Over, unit: 2);
        m_Skins.Bind(wash.Under, unit: 3);
        Send(shader, world, pose, wash);

        // The camera is at the origin. If an axis of the body points back to it, the axis's positive end is nearer.
        var position = world.Translation;
        var sideways = new Vector3(world.M31, world.M32, world.M33);
        var forwards = new Vector3(world.M11, world.M12, world.M13);
        var isPlusNearer = Vector3.Dot(sideways, position) < 0;
        var isHeadNearer = Vector3.Dot(forwards, position) < 0;
        body.Draw(isPlusNearer, isHeadNearer);
    }

    public void Dispose()
    {
        m_Plain.Dispose();
        m_Skinned.Dispose();
        m_Skins.Dispose();
        foreach (var body in m_Bodies.Values)
            body.Dispose();
    }

    private static void Send(ReliefShader shader, in Matrix4x4 world, in ReliefPose pose, in Wash wash)
    {
        var data = new ShaderData
        {
            World = world,
            Tint = new Vector4(wash.Colour.Red, wash.Colour.Green, wash.Colour.Blue, 255) / 255,
            Wash = wash.ForShader,
            Pose = pose,
        };

        // The struct is longer than the shader's array: the pose ends with Stand, which is already part of the world
        // matrix.
        const int floatsInVector = 4;
        var floats = new ReadOnlySpan<float>(&data, ReliefShader.Vectors * floatsInVector);
        shader.Send(floats);
    }

    /// <summary>The data of the shader's uniform array "sent", in its order, and then the rest of the pose.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct ShaderData
    {
        public Matrix4x4 World;
        public Vector4 Tint;
        public Vector4 Wash;
        public ReliefPose Pose;
    }
}
