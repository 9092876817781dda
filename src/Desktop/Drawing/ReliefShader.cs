/*
 * Draws bent and lit creatures with a GLSL program that the constructor builds from two sources,
 * after putting the defines for the chosen options before the pixel stage. The vertex stage bends
 * each corner and turns the light and view directions into the picture's axes, and the pixel stage
 * lights the picture's stored normals with them. ReliefPainter keeps one instance with patterns
 * and one without. It calls Use when it switches between them, then Send for each creature before
 * its triangles are drawn. The values in "sent" must keep the order of ReliefPainter.ShaderData.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Silk.NET.OpenGL;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Bends a creature with the formula of <see cref="ReliefPose.Bend"/>, and lights it. The vertex shader converts the
/// light's direction to the axes of the picture, in which the normals are stored.
/// </summary>
internal sealed unsafe class ReliefShader : IDisposable
{
    /// <summary>
    /// Number of vectors in the uniform array "sent": four for the world matrix, two for the colour and the other
    /// values of the <see cref="Wash"/>, and the pose.
    /// </summary>
    public const int Vectors = 6 + ReliefPose.Vectors;

    /// <summary>
    /// The literal 18 must equal Vectors, so both change together. Eight joints fit: joint 5 takes
    /// its turn from sent[13] and its fold from sent[17][1]. After the joint has turned the corner,
    /// t runs from 0 at x = 0.5 to 1 at x = -0.5, and the swing grows with its square: with shape.x
    /// = 0.2 it is 0.2 at t = 0, 0.4 at t = 0.5 and 1 at t = 1. The order of steps matters, since
    /// p.z needs p.y before the wing's cosine shortens it. Haze begins at z = 500 and stops growing
    /// at 980, where it reaches 0.3.
    /// </summary>
    private const string Corners = """
        layout(location = 0) in vec3 corner;
        layout(location = 1) in vec2 placeInPicture;
        layout(location = 2) in vec3 hinge;
        uniform mat4 projection;
        uniform vec4 sent[18];
        out vec2 at, water, skin;
        out vec3 light, shine, view;
        out vec4 up, wash, tone;

        void main() {
            mat4 world = mat4(sent[0], sent[1], sent[2], sent[3]);
            tone = sent[4];
            wash = sent[5];
            // The pose's HeadPhase, Sway, Lift and PhaseToTail, and its Neck, Wing, Pulse and Curl.
            vec4 wave = sent[6];
            vec4 shape = sent[7];

            // Bends the corner in the same steps as ReliefPose.Bend. The hinge is the corner's side, joint and reach.
            int joint = int(hinge.y);
            vec4 turn = sent[8 + joint];
            float fold = sent[16 + joint / 4][joint % 4];
            vec3 p = vec3(
                turn.x * corner.x - turn.y * corner.y + turn.z,
                turn.y * corner.x + turn.x * corner.y + turn.w,
                corner.z + fold * hinge.z);
            float t = 0.5 - p.x;
            float phase = wave.x - wave.w * t;
            float beat = sin(phase);
            p.y *= 1.0 - shape.z * beat * (0.4 + t);
            p.x += shape.z * sin(wave.x) * (t - 0.5) * 0.6;
            float wing = shape.y * sin(wave.x - 4.0 * abs(p.y));
            p.z += abs(p.y) * sin(wing);
            p.y *= cos(wing);
            float swing = shape.x + (1.0 - shape.x) * t * t;
            vec2 tilt = vec2(wave.y * swing * wave.w * cos(phase), p.y < 0.0 ? -wing : wing);
            p.z += wave.y * swing * beat;
            p.x += 0.5 * tilt.x * tilt.x * t * t;
            p.y += wave.z * swing * beat + shape.w * ((t - 0.5) * (t - 0.5) * 4.0 - 0.3);

            // The axes of the picture at this corner, in the world.
            mat3 turned = mat3(world);
            vec3 right = normalize(turned * vec3(-1.0, 0.0, -tilt.x));
            vec3 above = normalize(turned * vec3(0.0, 1.0, tilt.y));
            vec3 outside = normalize(turned * vec3(-tilt, 1.0)) * hinge.x;

            // The directions to the light, to the viewer and halfway between them, along these axes.
            vec3 place = (world * vec4(p, 1.0)).xyz;
            vec3 eye = normalize(-place);
            vec3 sun = vec3(-0.30, 0.72, -0.62);
            vec3 halfway = normalize(normalize(sun) + eye);
            light = vec3(dot(sun, right), dot(sun, above), dot(sun, outside));
            shine = vec3(dot(halfway, right), dot(halfway, above), dot(halfway, outside));
            view = vec3(dot(eye, right), dot(eye, above), dot(eye, outside));

            // Distant creatures take on the water's colour.
            float haze = clamp((place.z - 500.0) / 1600.0, 0.0, 0.3);
            up = vec4(right.y, above.y, outside.y, haze);
            water = place.xz * 0.05 + place.y * 0.02;
            at = placeInPicture;

            // Repeated patterns have the same size on all creatures longer than 90 units. On shorter ones they shrink
            // with the creature.
            skin = corner.xy * max(1.0, length(world[0].xyz) / 90.0);
            gl_Position = projection * vec4(place, 1.0);
        }
        """;

    /// <summary>
    /// Colours are premultiplied, so added light is scaled by own.a, and the last line keeps each
    /// channel within it. The enumeration arrives as a float, hence the comparisons halfway between
    /// whole numbers. Dissolving changes own before the lighting, so that vanished parts get no
    /// highlights. With amount 0.5, a pattern value of 0.4 vanishes, 0.52 keeps 48% of the pixel
    /// and glows at 0.82, and 0.6 keeps all of it and glows at 0.1. Without SKINS, wash.x isn't
    /// checked and the wash is always a tint, so other washes need the variant with skins.
    /// </summary>
    private const string Pixels = """
        in vec2 at, water, skin;
        in vec3 light, shine, view;
        in vec4 up, wash, tone;
        out vec4 pixel;
        uniform sampler2D colours, normals, over, under;
        uniform float time;

        void main() {
            vec4 own = texture(colours, at);
            float amount = wash.y;
        #ifdef SKINS
            // The values of the enumeration WashWay.
            float way = wash.x;
            bool isTint = way < 0.5;
            bool isShine = way > 0.5 && way < 1.5;
            bool isCover = way > 1.5 && way < 2.5;
            bool isDissolve = way > 2.5;

            vec2 rise = vec2(0.0, wash.w * time);
            vec3 pattern = vec3(0.0);
            if (!isTint)
                pattern = texture(over, isCover ? at : skin + rise).rgb;
            if (wash.z > 0.5)
                own.rgb = mix(own.rgb, texture(under, skin * 0.7 + rise).rgb * own.a, 0.72);
            float edge = 0.0;
            if (isDissolve) {
                // The darkest parts of the pattern vanish first, and their edges glow.
                float left = pattern.r - amount;
                own *= clamp(left * 24.0, 0.0, 1.0);
                edge = clamp(1.0 - left * 9.0, 0.0, 1.0) * min(1.0, amount * 8.0);
            }
        #endif
            vec2 slope = texture(normals, at).xy;
            vec3 normal = vec3(slope, sqrt(max(0.0, 1.0 - dot(slope, slope))));
            float lit = max(dot(normal, light), 0.0);
            float below = max(-dot(normal, up.xyz), 0.0);

            // To the power of 32, which makes highlights small.
            float gloss = max(dot(normal, shine), 0.0);
            gloss *= gloss;
            gloss *= gloss;
            gloss *= gloss;
            gloss *= gloss;
            gloss *= gloss;

            // Shaded parts have stronger colours, and the lower side reflects the blue of the water.
            vec3 shade = 1.0 - 0.45 * max(0.0, 1.0 - lit) * (own.a - own.rgb);
            vec3 reflection = vec3(0.32, 0.52, 1.0) * (below * below * 0.34) * (0.12 * own.a + own.rgb);
            vec3 colour = own.rgb * (0.54 + 0.78 * lit) * shade + own.a * 0.40 * gloss + reflection;
        #ifdef RICH
            float rim = 1.0 - max(dot(normal, view), 0.0);
            colour += own.a * rim * rim * rim * 0.22 * vec3(0.35, 0.75, 1.0);

            // Moving ripples of light from the water's surface, on the upper side.
            vec2 ripple = water;
            float caustic = 0.0;
            for (int i = 0; i < 3; i++) {
                float turn = float(i);
                ripple += vec2(sin(ripple.y * 1.3 + time * 0.7 + turn), cos(ripple.x * 1.1 - time * 0.6 + turn * 2.0));
                caustic += 1.0 / (abs(sin(ripple.x + ripple.y * 0.6 + turn)) * 4.0 + 0.8);
            }
            caustic *= 0.5;
            colour += own.rgb * caustic * caustic * max(dot(normal, up.xyz), 0.0) * 0.16;
        #endif

            // Light that is too bright for a colour makes it whiter.
            float brightest = max(1.0, max(colour.r, max(colour.g, colour.b)));
            colour = colour / brightest + own.a * 0.6 * (1.0 - 1.0 / brightest);
            colour = mix(colour, vec3(0.10, 0.45, 0.72) * own.a, up.w);

            // Brightness of the lit body. Tints and shining patterns are multiplied by it; otherwise they would hide
            // the body's shape.
            float brightness = 0.45 * own.a + 1.3 * dot(colour, vec3(0.3, 0.5, 0.2));
        #ifndef SKINS
            colour = mix(colour, tone.rgb * brightness, amount);
        #else
            if (isTint)
                colour = mix(colour, tone.rgb * brightness, amount);
            if (isShine) {
                // Bright parts of the pattern cover the skin. The stronger the pattern is, the more light they add.
                float bright = max(pattern.r, max(pattern.g, pattern.b));
                colour = mix(colour, pattern * brightness, min(amount, 1.0) * 0.8 * bright);
                colour += pattern * amount * 0.22 * (own.a - min(colour, own.a));
            }
            if (isCover)
                colour = mix(colour, pattern * own.a, amount);
            if (isDissolve)
                colour += tone.rgb * edge * own.a;
        #endif
            pixel = vec4(min(colour, own.a), own.a);
        }
        """;

    private readonly GL m_Gl;
    private readonly Shader m_Shader;
    private readonly int m_Projection;
    private readonly int m_Sent;
    private readonly int m_Time;

    /// <param name="hasSkins">Whether the shader can put patterns on creatures. Most creatures have none, and are drawn
    /// faster without.</param>
    public ReliefShader(GL gl, bool isRich, bool hasSkins)
    {
        m_Gl = gl;
        // Each define needs a line of its own. They go only before the pixel stage, since the
        // vertex stage is the same in all variants.
        var options = (isRich ? "#define RICH\n" : "") + (hasSkins ? "#define SKINS\n" : "");
        // The order of the names sets the texture units: "over" reads unit 2 and "under" unit 3,
        // where ReliefPainter binds the patterns.
        m_Shader = new(gl, Corners, options + Pixels, "colours", "normals", "over", "under");
        m_Projection = m_Shader.Find("projection");
        // The name of an array gives the location of its first element, from which Send fills the
        // rest.
        m_Sent = m_Shader.Find("sent");
        // This is -1 if the variant has neither RICH nor SKINS, because nothing reads the time
        // then. GL ignores values sent to location -1, so Use needs no special case.
        m_Time = m_Shader.Find("time");
    }

    /// <summary>
    /// Must come before Send, because GL writes uniforms to the program in use. The projection and
    /// time stay in the program until the next call, so creatures drawn in a row with one shader
    /// share them.
    /// </summary>
    public void Use(in Matrix4x4 projection, float seconds)
    {
        m_Shader.Use();
        // GL reads the matrix through a pointer, so it is pinned during the call. It isn't
        // transposed: Matrix4x4 stores its translation in the last four floats, which GLSL reads
        // as the fourth column, as "projection * place" needs.
        fixed (Matrix4x4* matrix = &projection)
            m_Gl.UniformMatrix4(m_Projection, 1, false, (float*)matrix);
        m_Gl.Uniform1(m_Time, seconds);
    }

    /// <summary>
    /// The span must hold at least Vectors * 4 floats, since GL is told this count rather than the
    /// span's length.
    /// </summary>
    public void Send(ReadOnlySpan<float> vectors) => m_Gl.Uniform4(m_Sent, Vectors, vectors);

    public void Dispose() => m_Shader.Dispose();
}
