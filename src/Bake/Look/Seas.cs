/*
 * Paints sea backgrounds in the engine and stores them as JPEG files, one job for each entry of
 * the table.
 */
using System.Numerics;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>The backgrounds that the program would else have to paint at its start.</summary>
public static class Seas
{
    private const float PixelsPerUnit = 1.5f;
    private const int Quality = 88;

    private static readonly (string File, string Sea)[] m_All =
    [
        ("InnerRes/UpdateBackground", "sea-deep"),
        ("SceneRes/BackImages/LoginBg", "sea-bright"),
        ("SceneRes/BackImages/MainBg", "sea-bright"),
    ];

    /// <summary>
    /// Nothing is painted here: each job gets a function that paints its sea and writes the file
    /// when it is called.
    /// </summary>
    public static IEnumerable<Job> Jobs(string assets) => m_All.Select(one => new Job(one.File, [], output =>
    {
        using var picture = new Stage(new HeadlessHost()).Gallery.Find(one.Sea, new Vector2(Stage.Width, Stage.Height)).Paint(PixelsPerUnit);
        using var file = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        output.Write(one.File + ".jpg", file.AsSpan());
    })
    {
        // The module ID changes when the engine is rebuilt from changed code, so these settings
        // differ then, too.
        Settings = typeof(Stage).Module.ModuleVersionId.ToString(),
    });
}
