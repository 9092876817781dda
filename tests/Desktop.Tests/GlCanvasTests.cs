/*
 * Draws small scenes through GlCanvas and checks single pixels or counters. A test hangs nodes
 * under m_Stage.Windows with Show, renders the stage with Draw and reads colours back with At and
 * Around. Positions are stage units, with zero in the middle and y growing upwards. Tests that
 * need their own canvas create one inside Offscreen.Run and repeat Begin, Stage.Draw and Flush for
 * each frame, in that order. The stage starts empty in each test, since xUnit makes a new instance
 * of the class.
 */
using System.Numerics;
using Dorvane.Desktop.Drawing;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Dorvane.Desktop.Tests;

public class GlCanvasTests
{
    private static readonly SKColor m_Red = new(255, 0, 0);
    private static readonly SKColor m_Green = new(0, 255, 0);
    private static readonly SKColor m_Blue = new(0, 0, 255);
    private static readonly SKColor m_White = SKColors.White;
    private static readonly SKColor m_Black = SKColors.Black;

    /// <summary>A picture of four squares: red and green above, blue and white below.</summary>
    private readonly Picture m_Four = Drawn.Picture("four", 40, 40, canvas =>
    {
        SKColor[] colours = [m_Red, m_Green, m_Blue, m_White];
        // i % 2 picks the column and i / 2 the row, so i = 3 gives the white square at (20, 20).
        // Around returns its points in the same order.
        for (var i = 0; i < 4; i++)
        {
            using var paint = new SKPaint { Color = colours[i] };
            canvas.DrawRect(i % 2 * 20, i / 2 * 20, 20, 20, paint);
        }
    });

    private readonly Picture m_Plain = Drawn.Plain(m_White);
    private readonly Stage m_Stage = new(new HeadlessHost());

    [PictureFact]
    public void Pictures_lie_where_their_nodes_are_and_turn_with_them()
    {
        Show(new(-300, 200), canvas => canvas.Quad(m_Four, Drawn.Square(40), Part.Whole, Colour.White, Colour.White));
        // The part is the upper right quarter, from 0.5 to 1 across and 0 to 0.5 down, so green
        // alone fills the square.
        Show(new(300, 200), canvas =>
            canvas.Quad(m_Four, Drawn.Square(40), new(0.5f, 0, 1, 0.5f), Colour.White, Colour.White)
        );
        var turned = Show(default, canvas =>
            canvas.Quad(m_Four, Drawn.Square(40), Part.Whole, Colour.White, Colour.White)
        );
        // With y upwards this quarter turn goes anticlockwise: green moves from the upper right to
        // the upper left, and white follows it up.
        turned.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        // All three corners take the picture's point (0, 0), so the triangle is red throughout. At
        // height 14 it reaches only 6 to each side, which leaves the points at -14 and 14 black.
        Show(new(0, -200), canvas =>
            canvas.Shape(
                m_Four,
                [new(new(0, 20), default), new(new(-20, 0), default), new(new(20, 0), default)],
                Colour.White
            )
        );

        var seen = Draw();
        Assert.Equal([m_Red, m_Green, m_Blue, m_White], Around(seen, new(-300, 200)));
        Assert.Equal([m_Green, m_Green, m_Green, m_Green], Around(seen, new(300, 200)));
        Assert.Equal([m_Green, m_White, m_Red, m_Blue], Around(seen, default));
        Assert.Equal(
            [m_Black, m_Red, m_Black],
            [At(seen, new(-14, -186)), At(seen, new(0, -190)), At(seen, new(14, -186))]
        );
        Assert.Equal(m_Black, At(seen, new(-322, 200)));
    }

    [PictureFact]
    public void Clips_cut_upright_and_turned_pictures_without_squeezing_them()
    {
        var pane = new Node("", m_Stage.Windows);
        // The two clips share only the range from -10 to 10. Points at -11 are cut by the pane and
        // points at 11 by the list, so both have to count.
        pane.Add(new Pane { Clip = new(-10, -10, 100, 100) });
        var list = new Node("", pane);
        list.Add(new Pane { Clip = new(-100, -100, 10, 10) });
        Drawn.Show(list, default, canvas =>
            canvas.Quad(m_Four, Drawn.Square(80), Part.Whole, Colour.White, Colour.White)
        );

        SKColor[] inside = [m_Red, m_Green, m_Blue, m_White];
        Vector2[] outside = [new(-11, 0), new(11, 0), new(0, -11), new(0, 11)];
        foreach (var turn in new[] { 0, MathF.Tau })
        {
            // After a full turn the picture is where it was, but because of rounding it is no longer exactly upright.
            list.Children[0].Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn);
            var seen = Draw();
            Assert.Equal(inside, Around(seen, default, 8));
            Assert.All(outside, point => Assert.Equal(m_Black, At(seen, point)));
        }
    }

    [PictureFact]
    public void Inks_and_the_alpha_of_parents_change_colours()
    {
        Colour red = new(255, 0, 0),
            half = Colour.White.WithAlpha(0.5f);
        void Put(float x, Colour colour, Ink ink) =>
            Show(new(x, 0), canvas =>
            {
                canvas.Quad(m_Plain, Drawn.Square(20), Part.Whole, new(0, 0, 255), new(0, 0, 255));
                canvas.Quad(m_Plain, Drawn.Square(20), Part.Whole, colour, colour, ink);
            });
        // Half white over blue gives 0.5 * 255 = 128 in red and green. Grey turns red into about
        // 0.3 * 255 = 77 in all channels and covers the blue. Light adds red to the blue.
        Put(-200, half, Ink.Plain);
        Put(-100, red, Ink.Grey);
        Put(0, red, Ink.Light);
        // Alphas multiply down the tree: 0.5 * 0.5 * 255 is 64 on black.
        var group = new Node("", m_Stage.Windows) { Alpha = 0.5f };
        var faded = Drawn.Show(group, new(100, 0), canvas =>
            canvas.Quad(m_Plain, Drawn.Square(20), Part.Whole, Colour.White, Colour.White)
        );
        faded.Alpha = 0.5f;

        var seen = Draw();
        AssertNear(new(128, 128, 255), At(seen, new(-200, 0)));
        AssertNear(new(77, 77, 77), At(seen, new(-100, 0)));
        AssertNear(new(255, 0, 255), At(seen, default));
        AssertNear(new(64, 64, 64), At(seen, new(100, 0)));
    }

    [PictureFact]
    public void A_letter_takes_its_colours_from_the_caller()
    {
        // The colours of the picture only choose among those of the caller: yellow becomes the
        // blend from top to bottom, green becomes the edge, and black stays black.
        var letter = Drawn.Picture("letter", 30, 30, canvas =>
        {
            canvas.Clear(SKColors.Black);
            using var outline = new SKPaint { Color = m_Green };
            using var inside = new SKPaint { Color = new(255, 255, 0) };
            canvas.DrawRect(5, 0, 20, 30, outline);
            canvas.DrawRect(10, 0, 10, 30, inside);
        });
        Colour top = new(255, 0, 0),
            bottom = new(0, 0, 255),
            edge = new(0, 255, 0);
        Show(default, canvas => canvas.Quad(letter, Drawn.Square(30), Part.Whole, top, bottom, Ink.Letter, edge));

        var seen = Draw();
        // Pixel row 345 is the first of 30 and has its centre at 0.5 / 30 of the height. The blend
        // there is 255 * (1 - 0.017) = 251 red and 4 blue.
        AssertNear(new(251, 0, 4), At(seen, new(0, 14.5f)));
        AssertNear(new(4, 0, 251), At(seen, new(0, -14.5f)));
        Assert.Equal(
            [m_Black, m_Green, m_Green, m_Black],
            [At(seen, new(-12, 0)), At(seen, new(-7, 0)), At(seen, new(7, 0)), At(seen, new(12, 0))]
        );
    }

    [PictureFact]
    public void Nothing_is_drawn_beside_the_screen_in_a_window_of_another_shape()
    {
        Show(default, canvas => canvas.Quad(m_Plain, Drawn.Square(5000), Part.Whole, Colour.White, Colour.White));

        // A height of 360 allows a screen 640 wide, which leaves 130.5 pixels on each side. White
        // runs from 130.5 to 770.5, and the tested columns avoid the halved pixels.
        using var wide = Offscreen.Draw(m_Stage, 901, 360);
        SKColor[] across =
        [
            wide.GetPixel(129, 0),
            wide.GetPixel(132, 0),
            wide.GetPixel(769, 359),
            wide.GetPixel(772, 359),
        ];
        Assert.Equal([m_Black, m_White, m_White, m_Black], across);

        // Scaled by 641 / 1280 the screen is about 360.6 high. The missing fraction of a pixel
        // must not leave a black line at the edge.
        using var odd = Offscreen.Draw(m_Stage, 641, 361);
        Assert.Equal([m_White, m_White], [odd.GetPixel(0, 0), odd.GetPixel(640, 360)]);
    }

    [PictureFact]
    public void Pictures_are_painted_anew_when_the_window_has_come_to_rest()
    {
        var painted = new List<float>();
        var picture = new Picture("watched", new(8), scale =>
        {
            painted.Add(scale);
            return m_Plain.Paint(scale);
        });
        Show(default, canvas => canvas.Quad(picture, Drawn.Square(8), Part.Whole, Colour.White, Colour.White));

        Offscreen.Run(gl =>
        {
            var clock = new SteppedClock();
            using var canvas = new GlCanvas(gl, clock);
            // The scale is width / 1280: 1, 1.17, 1.5 and then 2, with 0.1 seconds between frames.
            // The scales in between must cause no painting, and the one for 2 has to come within
            // 0.3 seconds of the last change.
            foreach (var width in new[] { 1280, 1500, 1920, 2560, 2560, 2560, 2560 })
            {
                canvas.Begin(width, width * 9 / 16);
                m_Stage.Draw(canvas);
                canvas.Flush();
                clock.Step(TimeSpan.FromSeconds(0.1));
            }
        });
        Assert.Equal([1, 2], painted);
    }

    [PictureFact]
    public void What_is_on_the_screen_stays_there_when_all_else_is_forgotten()
    {
        var painted = 0;
        var watched = new Picture("watched", new(40), scale =>
        {
            painted++;
            return m_Four.Paint(scale);
        });
        Show(new(-300, 200), canvas => canvas.Quad(watched, Drawn.Square(40), Part.Whole, Colour.White, Colour.White));
        Show(new(300, 200), canvas =>
            canvas.Quad(watched, Drawn.Square(40), Part.Whole, Colour.White, Colour.White, Ink.Grey)
        );
        // Uses its own canvas, since other tests draw on the shared one at the same time.
        Offscreen.Run(gl =>
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            using var canvas = new GlCanvas(gl);
            // Shows large pictures one after the other, each only once. There are so many that the canvas has to free
            // textures.
            for (var i = 0; i < 12; i++)
            {
                var room = Drawn.Plain(m_Blue, 2000);
                var seen = Show(default, screen =>
                    screen.Quad(room, Drawn.Square(9), Part.Whole, Colour.White, Colour.White)
                );
                canvas.Begin(1280, 720);
                m_Stage.Draw(canvas);
                canvas.Flush();
                seen.Drop();
            }
            // An age other than 1 is the sign that the canvas gave something up during the loop.
            // Without it the checks below would prove little.
            Assert.NotEqual(1, canvas.Age);
            using var picture = Screenshot.Read(gl, 1280, 720);
            Assert.Equal([m_Red, m_Green, m_Blue, m_White], Around(picture, new(-300, 200)));
            AssertNear(new(77, 77, 77), At(picture, new(282, 218)));
        });
        // The picture is used 24 times, by two nodes in twelve frames, and painted only twice.
        Assert.Equal(2, painted);
    }

    [PictureFact]
    public async Task A_big_picture_that_was_prepared_is_not_painted_by_the_frame_that_shows_it()
    {
        var painted = 0;
        var picture = new Picture("big", new(800, 600), scale =>
        {
            painted++;
            return Drawn.Plain(m_Green, 800).Paint(scale);
        });
        m_Stage.Gallery.Add("big", picture);
        var window = new Node("Window");
        var sprite = window.Add(new Sprite { Name = "big" });
        sprite.Size = new(800, 600);
        // The window does not hang under the stage yet, so this frame does not show it, and the
        // painting counted below is the work of Prepare.
        Draw();

        await m_Stage.Prepare(window);
        Assert.Equal(1, painted);
        window.CopyUnder(m_Stage.Windows);
        Assert.Equal(m_Green, Around(Draw(), default)[0]);
        Assert.Equal(1, painted);
        Assert.True(m_Stage.Prepare(window).IsCompleted);
        Assert.Equal(1, painted);
    }

    [PictureFact]
    public void A_busy_screen_takes_few_calls_and_no_memory()
    {
        var background = Drawn.Plain(m_Blue, 1280);
        Picture[] pictures =
        [
            .. Enumerable.Range(0, 200).Select(number => Drawn.Plain(new((byte)number, 0, 0), 20 + number % 60)),
        ];
        Show(default, canvas => canvas.Quad(background, Drawn.Square(1280), Part.Whole, Colour.White, Colour.White));
        for (var i = 0; i < 300; i++)
        {
            var picture = pictures[i % pictures.Length];
            Show(Spread(i), canvas => canvas.Quad(picture, Drawn.Square(40), Part.Whole, Colour.White, Colour.White));
        }
        for (var i = 0; i < 120; i++)
        {
            // The lambda runs when the stage is drawn. By then the shared loop variable i has
            // reached 120, so each line keeps its own copy.
            var first = i;
            Show(Spread(i), canvas =>
            {
                for (var letter = 0; letter < 6; letter++)
                    canvas.Quad(
                        pictures[(first + letter) % pictures.Length],
                        new(letter * 8, 0, letter * 8 + 8, 12),
                        Part.Whole,
                        Colour.White,
                        Colour.Black,
                        Ink.Letter
                    );
            });
        }
        Node[] chips =
        [
            .. Enumerable
                .Range(0, 500)
                .Select(i =>
                    Show(Spread(i), canvas =>
                        canvas.Quad(pictures[i % 6], Drawn.Square(20), Part.Whole, Colour.White, Colour.White)
                    )
                ),
        ];

        Offscreen.Run(gl =>
        {
            using var canvas = new GlCanvas(gl);
            long allocated = 0;
            for (var frame = 0; frame < 5; frame++)
            {
                foreach (var chip in chips)
                    chip.Turn *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.1f);
                var before = GC.GetAllocatedBytesForCurrentThread();
                canvas.Begin(1280, 720);
                m_Stage.Draw(canvas);
                canvas.Flush();
                // Overwritten in each pass, so only the fifth frame counts. The earlier ones may
                // allocate, as the pictures are painted for the first time. Other threads are not
                // counted.
                allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            Assert.Equal(0, allocated);
            // One background, 300 pictures, 120 * 6 letters and 500 chips make 1521 quads, which
            // have to fit into ten calls.
            Assert.InRange(canvas.Calls, 1, 10);
        });
    }

    /// <summary>
    /// Scatters numbers without chance, so each run has the same scene. The fraction of number *
    /// 0.7549 is stretched over -600 to 600, that of number * 0.5698 over -320 to 320. Number 1
    /// gives about (306, 45).
    /// </summary>
    private static Vector2 Spread(int number) =>
        new(number * 0.7549f % 1 * 1200 - 600, number * 0.5698f % 1 * 640 - 320);

    /// <summary>
    /// One unit is one pixel, so this fits only bitmaps of 1280 by 720. Rows count downwards, hence
    /// 360 - y: the point (0, 14.5) is cut to pixel (640, 345).
    /// </summary>
    private static SKColor At(SKBitmap seen, Vector2 units) =>
        seen.GetPixel((int)(640 + units.X), (int)(360 - units.Y));

    /// <summary>The colours at four points around a position: top left, top right, bottom left, bottom right.</summary>
    private static SKColor[] Around(SKBitmap seen, Vector2 at, float way = 18) =>
        [
            At(seen, at + new Vector2(-way, way)),
            At(seen, at + new Vector2(way, way)),
            At(seen, at + new Vector2(-way, -way)),
            At(seen, at + new Vector2(way, -way)),
        ];

    /// <summary>
    /// Lets each channel differ by up to 2, which leaves room for rounding in the blending. The
    /// largest difference decides, and alpha is not compared.
    /// </summary>
    private static void AssertNear(SKColor wanted, SKColor seen)
    {
        var away = Math.Max(
            Math.Abs(wanted.Red - seen.Red),
            Math.Max(Math.Abs(wanted.Green - seen.Green), Math.Abs(wanted.Blue - seen.Blue))
        );
        Assert.True(away <= 2, $"{seen} instead of {wanted}");
    }

    private Node Show(Vector2 at, Action<ICanvas> draw) => Drawn.Show(m_Stage.Windows, at, draw);

    private SKBitmap Draw() => Offscreen.Draw(m_Stage);
}
