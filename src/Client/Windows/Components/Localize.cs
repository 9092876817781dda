using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>Gives its label the text of a key, or its sprite the picture of that name. A key without a text changes nothing.</summary>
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
