using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Sets the label on its node to the text of a key. If there is a sprite instead, the text is the name of its picture.
/// Without a text, nothing changes.
/// </summary>
public sealed class Localize(string key) : Behaviour
{
    protected override void Start()
    {
        var text = StringTable.Instance.GetString(key, []);
        if (text.Length == 0)
            return;
        if (Node.Get<Label>() is { } label)
            label.Text = text;
        else if (Node.Get<Sprite>() is { } sprite)
            sprite.Name = text;
    }
}
