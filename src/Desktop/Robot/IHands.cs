using System.Numerics;

namespace Dorvane.Desktop.Robot;

/// <summary>How a robot touches the window.</summary>
public interface IHands
{
    /// <summary>Still at the last thing it was told.</summary>
    bool IsBusy { get; }

    /// <summary>In window units.</summary>
    void Tap(Vector2 at);

    /// <summary>Moves there with the button down, and keeps it down.</summary>
    void Hold(Vector2 at);

    void Release();

    /// <summary>A key by its usual name, such as "Escape".</summary>
    void Key(string name);

    void Type(string text);

    /// <summary>Out of another program.</summary>
    void Paste(string text);

    void Resize(int width, int height);
}
