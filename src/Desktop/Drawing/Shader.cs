/*
 * Wraps a GL program made of one vertex and one fragment shader. The constructor compiles and
 * attaches both, links them and assigns the samplers their units. Afterwards, callers look up
 * locations with Find, and call Use before they set uniforms.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

internal sealed class Shader : IDisposable
{
    private readonly GL m_Gl;
    private readonly uint m_Id;

    /// <summary>
    /// Compiles and links a shader program. The samplers read the texture units 0, 1, 2 ... in the order given.
    /// </summary>
    public Shader(GL gl, string vertex, string fragment, params ReadOnlySpan<string> samplers)
    {
        m_Gl = gl;
        m_Id = gl.CreateProgram();
        // Compile also attaches the shader to the program, so both calls must come after
        // CreateProgram and before LinkProgram.
        var vertexShader = Compile(ShaderType.VertexShader, vertex);
        var fragmentShader = Compile(ShaderType.FragmentShader, fragment);
        gl.LinkProgram(m_Id);
        gl.GetProgram(m_Id, ProgramPropertyARB.LinkStatus, out var isLinked);
        if (isLinked == 0)
            throw new InvalidOperationException($"The shader does not link: {gl.GetProgramInfoLog(m_Id)}");
        // GL only marks attached shaders for deletion here, and frees them along with the program.
        gl.DeleteShader(vertexShader);
        gl.DeleteShader(fragmentShader);

        // Uniform1 writes to the program in use. The units are stored in the program, so setting
        // them once is enough.
        Use();
        for (var i = 0; i < samplers.Length; i++)
            gl.Uniform1(Find(samplers[i]), i);
    }

    /// <summary>Returns the location of a uniform. Look it up once, and keep the result.</summary>
    public int Find(string name) => m_Gl.GetUniformLocation(m_Id, name);

    public void Use() => m_Gl.UseProgram(m_Id);

    public void Set(int uniform, in Vector4 value) => m_Gl.Uniform4(uniform, value.X, value.Y, value.Z, value.W);

    public void Dispose() => m_Gl.DeleteProgram(m_Id);

    private uint Compile(ShaderType type, string source)
    {
        var shader = m_Gl.CreateShader(type);
        // GLSL requires the version before any other code, so sources must not bring their own.
        m_Gl.ShaderSource(shader, $"#version 330 core\n{source}");
        m_Gl.CompileShader(shader);
        m_Gl.GetShader(shader, ShaderParameterName.CompileStatus, out var isCompiled);
        if (isCompiled == 0)
            throw new InvalidOperationException($"The {type} does not compile: {m_Gl.GetShaderInfoLog(shader)}");
        m_Gl.AttachShader(m_Id, shader);
        return shader;
    }
}
