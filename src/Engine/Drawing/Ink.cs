namespace Dorvane.Engine.Drawing;

/// <summary>How a picture's colours meet the screen.</summary>
[Flags]
public enum Ink
{
    Plain = 0,

    /// <summary>The picture is a letter: red is its inside, green its inside and outline. Colours come from the caller.</summary>
    Letter = 1,

    Grey = 2,

    /// <summary>Only adds light.</summary>
    Light = 4,
}
