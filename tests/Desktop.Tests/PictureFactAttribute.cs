using Dorvane.Desktop.Drawing;

namespace Dorvane.Desktop.Tests;

/// <summary>A test that draws. It is skipped on a machine without GL.</summary>
public sealed class PictureFactAttribute : FactAttribute
{
    public PictureFactAttribute() => Skip = Offscreen.Missing;
}
