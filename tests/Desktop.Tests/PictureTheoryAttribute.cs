using Dorvane.Desktop.Drawing;

namespace Dorvane.Desktop.Tests;

/// <summary>A theory that draws. It is skipped on a machine without GL.</summary>
public sealed class PictureTheoryAttribute : TheoryAttribute
{
    public PictureTheoryAttribute() => Skip = Offscreen.Missing;
}
