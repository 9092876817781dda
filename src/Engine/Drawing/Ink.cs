namespace Dorvane.Engine.Drawing;

/// <summary>How a picture's colours are drawn.</summary>
[Flags]
public enum Ink
{
    Plain = 0,

    /// <summary>
    /// The picture is a mask of a letter: red is its inside, green its inside and outline. The caller chooses the
    /// colours.
    /// </summary>
    Letter = 1,

    Grey = 2,

    /// <summary>Additive blending: the picture only makes what is behind it brighter.</summary>
    Light = 4,
}
