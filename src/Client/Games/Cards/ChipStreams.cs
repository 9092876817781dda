using System.Numerics;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// Throws the chips of bets on the table, one shortly after the other. Several streams can run at once.
/// </summary>
public sealed class ChipStreams(Chips chips)
{
    private const float Interval = 0.03f;

    /// <summary>Number of pictures in a mixture.</summary>
    private const int MixedLooks = 4;

    private readonly List<Stream> m_All = [];

    /// <param name="look">Index of the chip's picture, or -1 for a mixture.</param>
    public void Begin(int area, Vector2 from, int count, int look = -1)
    {
        var stream = new Stream(area, from, look) { Left = count };
        m_All.Add(stream);
    }

    public void Stop() => m_All.Clear();

    /// <summary>Ends the streams that start at a position.</summary>
    public void Stop(Vector2 from) => m_All.RemoveAll(stream => stream.From == from);

    /// <returns>True if a chip was thrown, for its sound.</returns>
    public bool Step(float seconds)
    {
        var isHeard = false;
        foreach (var stream in m_All)
        {
            stream.Wait -= seconds;
            while (stream.Wait <= 0 && stream.Left > 0)
            {
                var look = LookOfNext(stream);
                stream.Left--;
                chips.Throw(stream.Area, stream.From, look);
                stream.Wait += Interval;
                isHeard = true;
            }
        }
        m_All.RemoveAll(static stream => stream.Left == 0);
        return isHeard;
    }

    /// <summary>Returns the index of the picture for the stream's next chip.</summary>
    private static int LookOfNext(Stream stream)
    {
        var isMixture = stream.Look < 0;
        if (!isMixture)
            return stream.Look;

        // A mixture takes the first pictures in turn, so that its last chip gets the last of them.
        var chipsAfterNext = stream.Left - 1;
        return MixedLooks - 1 - (chipsAfterNext % MixedLooks);
    }

    private sealed class Stream(int area, Vector2 from, int look)
    {
        public int Area => area;

        public Vector2 From => from;

        public int Look => look;

        /// <summary>Number of chips that are still to be thrown.</summary>
        public int Left { get; set; }

        /// <summary>Seconds until the next chip.</summary>
        public float Wait { get; set; }
    }
}
