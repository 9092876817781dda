/*
 * Tests the link for TCP, where commands follow each other without fixed borders and may arrive or
 * leave in pieces. As with the datagram links, the test copies bytes into Room, calls Receive, and
 * takes output with Next and Sent; times are plain milliseconds.
 */
using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.Net;

public class StreamLinkTests
{
    private readonly Received m_Received = new();
    private readonly Queue<byte[]> m_Queue = new();
    private readonly StreamLink m_Link;

    public StreamLinkTests() =>
        m_Link = new StreamLink(m_Received, () => m_Queue.TryDequeue(out var frame) ? frame : null, 0);

    [Fact]
    public void Commands_come_whole_and_in_order_however_the_stream_is_cut()
    {
        byte[] first = [9, 0, 1, 2, 10, 11, 12, 13, 14],
            second = [4, 0, 24, 3];
        // Each command starts with its length in two bytes, the low one first. The two groups of
        // four bytes that start with 0xFF are no commands and must not be delivered.
        byte[] stream = [0xFF, 0xFF, 0xFF, 0xFF, .. first, 0xFF, 0xFF, 0xFF, 0x8F, .. second];

        // Includes both ends, where one of the two parts is empty. The same link serves all cuts,
        // so a byte left over from one would spoil the next.
        for (var cut = 0; cut <= stream.Length; cut++)
        {
            m_Received.Frames.Clear();
            Assert.True(Receive(stream[..cut]) && Receive(stream[cut..]));
            Assert.Equal([first, second], m_Received.Frames);
        }
    }

    /// <summary>
    /// The first two bytes give a length of 0x2328, which is 9000.
    /// </summary>
    [Fact]
    public void A_frame_longer_than_any_command_ends_the_link() => Assert.False(Receive([0x28, 0x23, 1, 2]));

    [Fact]
    public void What_finds_no_place_stays_in_the_link_and_is_no_silence()
    {
        var frame = new byte[1000];
        frame[0] = 1000 & 0xFF;
        frame[1] = 1000 >> 8;
        m_Received.Most = 3;

        var sent = 0;
        // Sends the same frame again and again, in parts that fit into Room, until the link is
        // full. Three frames are delivered and the rest stays in Room.
        while (!m_Link.Room.IsEmpty)
        {
            var part = frame[(sent % 1000)..Math.Min(1000, (sent % 1000) + m_Link.Room.Length)];
            Assert.True(Receive(part));
            sent += part.Length;
        }
        Assert.Equal(3, m_Received.Frames.Count);
        // No new bytes came for a minute, but the link itself had no room for them, so this must
        // not count as silence.
        Assert.True(m_Link.Receive(0, 60_000));
        Assert.False(m_Link.IsSilent(60_000));

        m_Received.Most = int.MaxValue;
        Assert.True(m_Link.Receive(0, 60_000));
        Assert.Equal(sent / 1000, m_Received.Frames.Count);
    }

    [Fact]
    public void What_was_sent_in_part_is_finished_before_anything_else()
    {
        m_Queue.Enqueue([5, 0, 1, 2, 3]);
        m_Queue.Enqueue([4, 0, 9, 9]);
        Assert.Equal([5, 0, 1, 2, 3], m_Link.Next(10).ToArray());
        // Only two of the five bytes went out, so Next must go on with the third.
        m_Link.Sent(2, 10);
        Assert.Equal([1, 2, 3], m_Link.Next(5000).ToArray());
        m_Link.Sent(3, 5000);
        Assert.Equal([4, 0, 9, 9], m_Link.Next(5000).ToArray());
        m_Link.Sent(4, 5000);

        // Exactly 1000 ms after the last bytes nothing is due; one millisecond later, four 0xFF
        // bytes are.
        Assert.Equal([], m_Link.Next(6000).ToArray());
        Assert.Equal([0xFF, 0xFF, 0xFF, 0xFF], m_Link.Next(6001).ToArray());
        m_Link.Sent(1, 6001);
        // Even a waiting command must not cut into the three bytes that are left, or the other
        // side would lose its place in the stream.
        m_Queue.Enqueue([4, 0, 8, 8]);
        Assert.Equal([0xFF, 0xFF, 0xFF], m_Link.Next(6001).ToArray());
    }

    private bool Receive(byte[] bytes)
    {
        bytes.CopyTo(m_Link.Room);
        return m_Link.Receive(bytes.Length, 0);
    }
}
