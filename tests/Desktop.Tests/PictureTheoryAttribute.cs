using Dorvane.Desktop.Drawing;

namespace Dorvane.Desktop.Tests;

/// <summary>A theory that draws: skipped where the machine can't.</summary>
public sealed class PictureTheoryAttribute : TheoryAttribute
{
    public PictureTheoryAttribute() => Skip = Offscreen.Missing;
}
