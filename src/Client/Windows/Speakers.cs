using Dorvane.Engine.Scene;
using static Dorvane.Client.Windows.Speaker;

namespace Dorvane.Client.Windows;

/// <summary>
/// Who speaks first, and who waits meanwhile, so that nobody has to read two things at once. Whoever others wait for joins with what he shows: he speaks while
/// it can be seen. Whoever waits for others asks in each frame, and lets his time stand still.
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

    /// <summary>Nobody speaks for whom this one waits.</summary>
    public bool MaySpeak(Speaker speaker)
    {
        var first = WhoGoesBefore(speaker);
        foreach (var (other, words) in m_Joined)
            if ((first & other) != 0 && words.Visible)
                return false;
        return true;
    }

    private static Speaker WhoGoesBefore(Speaker speaker) => speaker switch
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
