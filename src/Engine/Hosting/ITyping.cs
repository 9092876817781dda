using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Hosting;

/// <summary>The system's text input: while it is open, text and unfinished text of an input method arrive as input.</summary>
public interface ITyping
{
    void Open();

    void Close();

    /// <summary>Where the field lies in the window, and how far its caret stands from its left end: candidates appear there.</summary>
    void Place(Box field, float caret);
}
