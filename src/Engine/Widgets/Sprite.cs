using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;

namespace Dorvane.Engine.Widgets;

/// <summary>How a picture fills its sprite.</summary>
public enum SpriteWay
{
    /// <summary>Pictures with borders are stretched between them; all others keep their proportions.</summary>
    Fit,

    Stretch,
    Tile,
}

/// <summary>Shows a picture by name. Without a name it shows nothing, but still has a size.</summary>
public sealed class Sprite : Widget
{
    /// <summary>Area in square units above which a sprite's picture is painted in advance.</summary>
    private const float BigArea = 400 * 200;

    private string m_Name = "";
    private Picture? m_Picture;

    /// <summary>The sprite's size and the gallery's version when the picture was found.</summary>
    private (Vector2 Size, int Version) m_FoundFor;

    public string Name
    {
        get => m_Name;
        set
        {
            if (m_Name == value)
                return;
            m_Name = value;
            m_Picture = null;
        }
    }

    public SpriteWay Way { get; set; }

    /// <summary>The fraction of the picture that is shown, 0 to 1, starting at <see cref="FillFrom"/>.</summary>
    public float Fill { get; set; } = 1;

    public FillFrom FillFrom { get; set; }

    public bool IsGrey { get; set; }

    /// <summary>True to add the picture's light to what is behind it instead of covering it.</summary>
    public bool IsLight { get; set; }

    protected override void Copied() => m_Picture = null;

    protected internal override Task Prepare(Stage stage)
    {
        var isBig = Size.X * Size.Y > BigArea;
        if (m_Name.Length == 0 || !isBig)
            return Task.CompletedTask;
        var picture = Find(stage.Gallery);
        return stage.Prepare(picture);
    }

    protected internal override void Draw(ICanvas canvas)
    {
        if (m_Name.Length == 0 || Fill <= 0)
            return;
        var picture = CurrentPicture();
        var ink = IsGrey ? Ink.Grey : Ink.Plain;
        if (IsLight)
            ink |= Ink.Light;
        var drawn = new PictureBox(canvas, picture, Colour, ink)
        {
            Box = Way == SpriteWay.Fit ? Fit(picture, canvas.Scale) : Box,
            Fill = Fill,
            From = FillFrom,
        };
        if (Way == SpriteWay.Tile)
            drawn.Tile();
        else
            drawn.Draw();
    }

    /// <summary>
    /// Returns the box for a picture: the sprite's own if the picture can be stretched between its borders, otherwise
    /// the largest one in the middle that keeps the picture's proportions.
    /// </summary>
    private Box Fit(Picture picture, float scale)
    {
        var box = Box;
        if (picture.Border != default)
            return PixelGrid.Snap(Node, box, scale);
        var fittingScale = Math.Min(box.Width / picture.Size.X, box.Height / picture.Size.Y);
        return Box.Around(box.Centre, picture.Size * fittingScale, pivot: new(0.5f));
    }

    private Picture CurrentPicture()
    {
        var gallery = Node.Stage!.Gallery;
        if (m_Picture is null || m_FoundFor != (Size, gallery.Version))
        {
            m_Picture = Find(gallery);
            m_FoundFor = (Size, gallery.Version);
        }
        return m_Picture;
    }

    private Picture Find(Gallery gallery) => gallery.Find(m_Name, Way == SpriteWay.Tile ? default : Size);
}
