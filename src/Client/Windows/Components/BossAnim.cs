using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A banner whose text, its last child, shrinks into place. It begins to fade after two seconds, and its node is
/// dropped soon after.
/// </summary>
public sealed class BossAnim : Behaviour
{
    // Seconds: how long the text shrinks and then springs back, when the banner begins to fade and how long that takes,
    // and when it is dropped.
    private const float Falls = 0.5f;
    private const float Settles = 0.3f;
    private const float Shows = 2;
    private const float Fades = 1;
    private const float Lives = 2.3f;

    protected override void Start()
    {
        var motions = Node.Stage!.Motions;
        var words = Node[Node.Children.Count - 1];
        motions.Scale(words, from: new(3), to: new(0.7f), Falls, new(Ease.In, Done: Settle));
        motions.Alpha(Node, from: null, 0, Fades, new(Delay: Shows));
        Node.Add(new AutoDestroy()).SetDeadTime(Lives);

        void Settle() => motions.Scale(words, from: null, new(1), Settles, new(Ease.Spring));
    }
}
