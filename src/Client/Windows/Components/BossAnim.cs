using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A banner whose text, its last child, shrinks into place. It begins to fade after two seconds, and its node is
/// dropped soon after.
/// </summary>
public sealed class BossAnim : Behaviour
{
    // First, the text shrinks, and then springs back to its size.
    private const float ShrinkSeconds = 0.5f;
    private const float SpringSeconds = 0.3f;

    // When the banner begins to fade, and how long that would take. It is dropped before it has faded completely.
    private const float SecondsToFade = 2;
    private const float FadeSeconds = 1;
    private const float SecondsToDrop = 2.3f;

    protected override void Start()
    {
        var motions = Node.Stage!.Motions;
        var words = Node[Node.Children.Count - 1];
        motions.Scale(words, from: new(3), to: new(0.7f), ShrinkSeconds, new(Ease.In, Done: SpringBack));
        motions.Alpha(Node, from: null, 0, FadeSeconds, new(Delay: SecondsToFade));
        var end = Node.Add(new AutoDestroy());
        end.SetDeadTime(SecondsToDrop);

        void SpringBack() => motions.Scale(words, from: null, new(1), SpringSeconds, new(Ease.Spring));
    }
}
