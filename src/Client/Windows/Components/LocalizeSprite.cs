using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// For pictures that contain words: appends the player's language to the name of the sprite's picture.
/// </summary>
public sealed class LocalizeSprite : Behaviour
{
    protected override void Start() => Node.Need<Sprite>().Name += "_" + StringTable.Instance.GetLanguage();
}
