/*
 * Tests the links that make a reliable, ordered stream of commands out of datagrams. A link has no
 * socket or clock of its own: bytes are copied into Room and reported with Receive, Next returns
 * what should go out at a given millisecond, and Sent confirms that it went. The first tests drive
 * one link by hand through Send and Receive; the later ones let a ReliableLink and a HallLink talk
 * over simulated lines with a counted time.
 */
using Dorvane.Client.Net;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests.Net;

public class ReliableLinkTests
{
    private readonly Received m_Received = new();
    /// <summary>
    /// Frames that wait to be sent. Each starts with eight spare bytes, where the datagram has its
    /// acknowledgement and command number.
    /// </summary>
    private readonly Queue<byte[]> m_Queue = new();
    private readonly ReliableLink m_Link;

    public ReliableLinkTests() =>
        m_Link = new ReliableLink(m_Received, () => m_Queue.TryDequeue(out var frame) ? frame : null, 0);

    [Fact]
    public void A_command_goes_out_with_its_number_until_that_is_answered()
    {
        m_Queue.Enqueue([0, 0, 0, 0, 0, 0, 0, 0, 9, 0, 1, 2, 10, 11, 12, 13, 14]);
        m_Queue.Enqueue([0, 0, 0, 0, 0, 0, 0, 0, 4, 0, 24, 3]);
        // The acknowledgement is the last number received with the top bit set, here 1, since
        // nothing has come yet. The command's own number follows, and numbering starts at 2.
        byte[] first = [1, 0, 0, 0x80, 2, 0, 0, 0, 9, 0, 1, 2, 10, 11, 12, 13, 14];

        Assert.Equal(first, Send(100));
        // After 35 ms the command isn't repeated yet; after 36 ms it is. The acknowledgement of
        // number 3, which was never sent, must not count as an answer to number 2.
        Assert.Equal([], Send(135));
        Receive([3, 0, 0, 0x80]);
        Assert.Equal(first, Send(136));
        Receive([2, 0, 0, 0x80]);
        Assert.Equal([1, 0, 0, 0x80, 3, 0, 0, 0, 4, 0, 24, 3], Send(137));
    }

    [Fact]
    public void Commands_are_taken_in_turn_and_answered_at_once()
    {
        // Four 0xFF bytes carry no command and are skipped. One acknowledgement, for 3, then
        // answers both commands.
        Receive([0xFF, 0xFF, 0xFF, 0xFF, 2, 0, 0, 0, 4, 0, 24, 3, 3, 0, 0, 0, 5, 0, 1, 2, 7]);
        Assert.Equal(
            [
                [4, 0, 24, 3],
                [5, 0, 1, 2, 7],
            ],
            m_Received.Frames
        );
        Assert.Equal([3, 0, 0, 0x80], Send(1));

        // A repeated command is acknowledged again, because the first answer may have been lost,
        // but it isn't delivered twice.
        Receive([3, 0, 0, 0, 4, 0, 1, 1]);
        Assert.Equal([3, 0, 0, 0x80], Send(2));
        // Number 5 leaves a gap, as 4 is missing, so it is dropped and the acknowledgement stays
        // at 3.
        Receive([5, 0, 0, 0, 4, 0, 1, 1]);
        m_Queue.Enqueue([0, 0, 0, 0, 0, 0, 0, 0, 4, 0, 24, 3]);
        Assert.Equal([3, 0, 0, 0x80, 2, 0, 0, 0, 4, 0, 24, 3], Send(3));
        Assert.Equal(2, m_Received.Frames.Count);
    }

    [Fact]
    public void A_command_without_a_place_is_not_answered_and_comes_again()
    {
        // Acknowledging a command without delivering it would lose it, since the other side would
        // stop repeating it.
        m_Received.Most = 0;
        Receive([2, 0, 0, 0, 4, 0, 24, 3]);
        Assert.Equal([], Send(1));

        m_Received.Most = 1;
        Receive([2, 0, 0, 0, 4, 0, 24, 3]);
        Assert.Equal([2, 0, 0, 0x80], Send(2));
        Assert.Single(m_Received.Frames);
    }

    [Theory]
    [InlineData("FFFFFF")]
    [InlineData("02000000")]
    [InlineData("0200000005")]
    [InlineData("0300000005001803")]
    [InlineData("020000000400180300")]
    public void Bytes_that_a_datagram_lacks_are_not_taken_from_the_one_before(string datagram)
    {
        // Fills Room with bytes that a careless read would take for the rest of the next datagram.
        // In the fourth case a length of 5 has four bytes behind it, and the 0xFF left over here
        // would complete the command.
        Receive([2, 0, 0, 0, 4, 0, 24, 3, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF]);
        var bytes = Convert.FromHexString(datagram);
        bytes.CopyTo(m_Link.Room);
        Assert.False(m_Link.Receive(bytes.Length, 0));
    }

    /// <summary>
    /// Acknowledgements that don't fit into the hall's datagram would stop the hall from sending anything to any
    /// player.
    /// </summary>
    [Fact]
    public void A_flood_of_old_commands_does_not_burst_the_halls_answer()
    {
        var hall = new HallLink(m_Received, () => null, 0);
        for (var i = 0; i < 6; i++)
        {
            new byte[DatagramLink.MaxSize].CopyTo(hall.Room);
            hall.Receive(DatagramLink.MaxSize, 0);
        }
        // At least one acknowledgement must still go out, which takes 4 bytes.
        Assert.InRange(hall.Next(1).Length, 4, 1200);
        hall.Sent(4, 1);

        ((byte[])[2, 0, 0, 0, 4, 0, 24, 3]).CopyTo(hall.Room);
        Assert.True(hall.Receive(8, 2));
        // Nothing of the flood may be left over: the answer holds the acknowledgement of command 2
        // and no more.
        Assert.Equal([2, 0, 0, 0x80], hall.Next(2).ToArray());
    }

    [Fact]
    public void Over_a_bad_line_every_command_arrives_once_and_in_order()
    {
        for (var seed = 0; seed < 400; seed++)
        {
            // All chance comes from the seed, so a seed named in a failure message can be run
            // again with the same faults.
            var chance = new Random(seed);
            var faults = new LineFaults
            {
                Lost = chance.NextDouble() * 0.4,
                Repeated = chance.NextDouble() * 0.3,
                MostDelay = chance.Next(120),
            };
            // ToList is needed: without it, each pass over the commands would draw new random
            // bytes, and the comparison at the end would fail.
            var commands = Enumerable
                .Range(0, 40)
                .Select(i => new byte[] { 6, 0, 1, 2, (byte)i, (byte)chance.Next(256) })
                .ToList();
            var atHall = new Received();
            var atClient = new Received();
            // ReliableLink needs the eight spare bytes before a command; HallLink takes the bare
            // command.
            var toHall = new Queue<byte[]>(commands.Select(command => (byte[])[.. new byte[8], .. command]));
            var toClient = new Queue<byte[]>(commands);
            var client = new End(
                new ReliableLink(atClient, () => toHall.TryDequeue(out var frame) ? frame : null, 0),
                new BadLine<byte[]>(chance, faults)
            );
            var hall = new End(
                new HallLink(atHall, () => toClient.TryDequeue(out var frame) ? frame : null, 0),
                new BadLine<byte[]>(chance, faults)
            );

            // One step is one millisecond, with two minutes as the limit. The client's room grows
            // by one command every 1 to 50 steps, depending on the seed: at seed 49, it has room
            // for all 40 after 2000 steps.
            for (var now = 0u; now < 120_000 && (atHall.Frames.Count < 40 || atClient.Frames.Count < 40); now++)
            {
                // The client's main thread sometimes handles commands late. Until it has room for more, the client
                // acknowledges no further ones, and the hall repeats them.
                atClient.Most = (int)(now / (1 + (seed % 50)));
                client.Pass(now, hall.Line);
                hall.Pass(now, client.Line);
            }
            Assert.True(commands.SequenceEqual(atHall.Frames, m_SameBytes), $"To the hall, seed {seed}.");
            Assert.True(commands.SequenceEqual(atClient.Frames, m_SameBytes), $"To the client, seed {seed}.");
        }
    }

    [Fact]
    public void A_lively_table_is_told_of_in_time_on_a_slow_line()
    {
        var atClient = new Received();
        var said = 0;
        var told = 0;
        var client = new End(
            new ReliableLink(atClient, static () => null, 0),
            new BadLine<byte[]>(new Random(1), new())
        )
        {
            Delay = 800,
        };
        var hall = new End(
            new HallLink(new Received(), () => told < said ? [6, 0, 1, 2, (byte)told++, 0] : null, 0),
            new BadLine<byte[]>(new Random(1), new())
        )
        {
            Delay = 800,
        };
        for (var now = 0u; now < 60_000; now++)
        {
            // The hall has a new command every 33 ms, thus 1818 by the end.
            said = (int)now / 33;
            client.Pass(now, hall.Line);
            hall.Pass(now, client.Line);
        }
        // The delay of 800 ms alone holds back about 24 commands, so 30 leaves little to spare.
        // With one command per round trip of 1600 ms, fewer than 40 would arrive, so many have to
        // be under way at once.
        Assert.InRange(atClient.Frames.Count, said - 30, said);
    }

    /// <summary>
    /// Arrays are otherwise equal only if they are the same object. This comparer has no hash
    /// function, so it suits SequenceEqual but not a set or dictionary.
    /// </summary>
    private static readonly IEqualityComparer<byte[]> m_SameBytes = EqualityComparer<byte[]>.Create(
        (a, b) => a.AsSpan().SequenceEqual(b)
    );

    /// <summary>One side of the connection, and the line on which it sends.</summary>
    private sealed record End(ILinkState Link, BadLine<byte[]> Line)
    {
        public uint Delay { get; init; }

        /// <summary>
        /// Takes in all datagrams that are due by now, then sends at most one. Receiving first lets
        /// that one carry the newest acknowledgement.
        /// </summary>
        public void Pass(uint now, BadLine<byte[]> from)
        {
            while (from.TryTake(now, out var datagram))
            {
                datagram.CopyTo(Link.Room);
                Assert.True(Link.Receive(datagram.Length, now));
            }
            var bytes = Link.Next(now);
            if (bytes.IsEmpty)
                return;
            // The line keeps the datagram until it is due, so it gets its own copy.
            Line.Put(bytes.ToArray(), now + Delay);
            Link.Sent(bytes.Length, now);
        }
    }

    /// <summary>
    /// Returns what the link wants to send now, and reports it as sent in full. An empty result
    /// isn't reported.
    /// </summary>
    private byte[] Send(uint now)
    {
        var bytes = m_Link.Next(now).ToArray();
        if (bytes.Length > 0)
            m_Link.Sent(bytes.Length, now);
        return bytes;
    }

    private void Receive(byte[] bytes)
    {
        bytes.CopyTo(m_Link.Room);
        Assert.True(m_Link.Receive(bytes.Length, 0));
    }
}
