/*
 * Draws the baked creatures off screen with the desktop's renderer and judges the result by its
 * pixels. Both tests hang Swimmers below a node with a Shoal, on a stage with a headless host, and
 * let Offscreen.Draw make the picture. The checks count on a picture of 1280 by 720 pixels with
 * the stage's origin at (640, 360) and y pointing up, so a stage's y is subtracted from 360.
 */
using System.Numerics;
using Dorvane.Client.Tests;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using SkiaSharp;

namespace Dorvane.Desktop.Tests;

public class CreaturePicturesTests
{
    private const int Columns = 6;
    private const int Rows = 5;

    /// <summary>
    /// Draws all kinds side by side into "artifacts/pictures". The test checks that each is visible; whether it looks
    /// the right way, only the picture shows.
    /// </summary>
    [PictureFact]
    public void All_creatures_can_be_seen_in_their_places()
    {
        var assets = new FolderAssets(Path.Combine(TestClient.Artifacts, "baked"));
        var stage = new Stage(new HeadlessHost { Assets = assets });
        var shoal = new Node("Shoal", stage.World);
        shoal.Add(new Shoal());
        // Split keeps empty entries, so a line break at the end of kinds.txt would yield a
        // nameless kind whose relief can't be opened.
        var names = new StreamReader(assets.Open("Look/Creatures/kinds.txt")!).ReadToEnd().Split('\n');
        var kinds = Array.ConvertAll(names, name => Relief.Read(assets.Open($"Look/Creatures/{name}.relief")!));
        // The grid has 6 * 5 = 30 places. Another kind fails here until the grid grows, and with
        // it the centre in PlaceOf.
        Assert.Equal(Columns * Rows, kinds.Length);
        for (var i = 0; i < kinds.Length; i++)
        {
            var node = new Node("Creature", shoal) { Place = Lens.ToWorld(PlaceOf(i), 500), Scale = new(42) };
            node.Add(new Swimmer(kinds[i]));
        }

        using var picture = Offscreen.Draw(stage);
        var pictures = Directory.CreateDirectory(Path.Combine(TestClient.Artifacts, "pictures")).FullName;
        // Saved before the checks, so that the picture can be looked at when one of them fails.
        Screenshot.Save(picture, Path.Combine(pictures, "Creatures.png"));
        for (var i = 0; i < kinds.Length; i++)
            Assert.InRange(Colours(picture, PlaceOf(i)), 12, int.MaxValue);
    }

    /// <summary>
    /// The creature is drawn to a texture first, so it could miss its window's position, clipping or transparency.
    /// </summary>
    [PictureFact]
    public void A_creature_in_a_window_is_where_the_window_is_and_cut_and_faded_like_it()
    {
        var assets = new FolderAssets(Path.Combine(TestClient.Artifacts, "baked"));
        var stage = new Stage(new HeadlessHost { Assets = assets });
        var window = new Node("", stage.Windows) { Place = new(300, 100, 0) };
        // The window's middle is at pixel (940, 260). The clip ends at its x of 0, so it cuts at
        // pixel 940. The sprite of 320 by 180 would reach from 780 to 1100 and covers the rows 170
        // to 350, which gives the limits below.
        window.Add(new Pane { Clip = new(-200, -200, 0, 200) });
        window.Add(new Sprite { Size = new(320, 180) });
        var vista = window.Add(new Vista());
        var shoal = new Node("", vista.World);
        shoal.Add(new Shoal());
        new Node("", shoal) { Place = new(0, 0, 500), Scale = new(120) }.Add(
            new Swimmer(Relief.Read(assets.Open("Look/Creatures/orca.relief")!))
        );

        using var whole = Offscreen.Draw(stage);
        window.Alpha = 0.5f;
        using var faded = Offscreen.Draw(stage);
        var lit = new List<(int X, int Y)>();
        for (var y = 0; y < 720; y++)
            for (var x = 0; x < 1280; x++)
                if (whole.GetPixel(x, y) is { Red: > 40 } or { Blue: > 40 })
                    lit.Add((x, y));
        Assert.True(lit.Count > 1000);
        Assert.InRange(lit.Min(static pixel => pixel.X), 780, 900);
        // The creature has to reach the cut but not pass it. A maximum far below 930 would leave
        // the clipping untested.
        Assert.InRange(lit.Max(static pixel => pixel.X), 930, 940);
        Assert.All(lit, static pixel => Assert.InRange(pixel.Y, 170, 350));
        Assert.Equal(0.5, Blue(faded) / Blue(whole), 0.03);

        // Averages over the pixels that are lit in the unfaded picture, so that both pictures are
        // measured at the same places.
        double Blue(SKBitmap picture) => lit.Average(pixel => picture.GetPixel(pixel.X, pixel.Y).Blue);
    }

    /// <summary>
    /// Centres the grid on the origin: number 0 is at (-512.5, 280), top left, and number 29 at
    /// (512.5, -280), bottom right.
    /// </summary>
    private static Vector2 PlaceOf(int number) => new((number % Columns - 2.5f) * 205, (2 - number / Columns) * 140);

    /// <summary>Counts the different colours around a point.</summary>
    private static int Colours(SKBitmap picture, Vector2 at)
    {
        var seen = new HashSet<SKColor>();
        for (var x = -60; x <= 60; x += 6)
            for (var y = -40; y <= 40; y += 6)
                seen.Add(picture.GetPixel((int)(640 + at.X) + x, (int)(360 - at.Y) + y));
        return seen.Count;
    }
}
