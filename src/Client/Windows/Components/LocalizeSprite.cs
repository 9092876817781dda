using Dorvane.Client.Config;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>For pictures with words in them: its sprite takes the one whose name ends with the player's language.</summary>
public sealed class LocalizeSprite : Behaviour
{
    protected override void Start() => Node.Need<Sprite>().Name += "_" + StringTable.Instance.GetLanguage();
}
