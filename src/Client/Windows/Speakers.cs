using Dorvane.Engine.Scene;
using static Dorvane.Client.Windows.Speaker;

namespace Dorvane.Client.Windows;

/// <summary>
/// Decides which messages have to wait while others are visible, so that the player needn't read too many at once. A
/// message that others wait for is registered with <see cref="Join"/>, and counts as shown while its node is visible.
/// One that has to wait for others calls <see cref="MaySpeak"/> in every frame, and stops its own timer in the
/// meantime.
/// </summary>
public sealed class Speakers : Singleton<Speakers>
{
    private readonly List<(Speaker Speaker, Node Words)> m_Joined = [];

    public void Join(Speaker speaker, Node words)
    {
        m_Joined.RemoveAll(static joined => joined.Words.Gone);
        if (!m_Joined.Contains((speaker, words)))
            m_Joined.Add((speaker, words));
    }

    /// <summary>True if no message is visible that <paramref name="speaker"/> has to wait for.</summary>
    public bool MaySpeak(Speaker speaker)
    {
        var blockers = BlockersOf(speaker);
        foreach (var (other, words) in m_Joined)
            if ((blockers & other) != 0 && words.Visible)
                return false;
        return true;
    }

    private static Speaker BlockersOf(Speaker speaker) =>
        speaker switch
        {
            Wonderful => Lesson | Draw | Window,
            Level => Lesson | Draw | Wonderful | Window,
            Giant => Lesson | Draw | Wonderful | Window | Level,
            Tip => Lesson | Draw | Wonderful | Level | Giant,
            Speaker.News => Lesson | Draw | Win,
            Sea => Lesson | Draw | Wonderful | Level | Giant,
            Panel => Lesson | Chest,
            Catch => Chest,
            Run => Window,
            _ => None,
        };
}
