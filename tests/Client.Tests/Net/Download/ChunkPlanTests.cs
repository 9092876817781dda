/*
 * Tests how ChunkPlan cuts files into ranges and what it does when a range breaks off. The test
 * takes ranges with Next, starts them through Ask, feeds them answers through Give and hands them
 * back with End. Between these calls a DownChunkData carries its own state, such as offset,
 * length, server and retry count. After End the plan decides whether the rest is asked for again,
 * scrambled, split or complete. The order Begin, Connected, Sent, Receive, End is kept by the
 * helpers at the bottom.
 */
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Tests.Net.Download;

/// <summary>Which ranges of a file the client requests. There is no network: the test plays the server.</summary>
public class ChunkPlanTests
{
    private const int Kilo = 1024;
    /// <summary>
    /// The usual size of a range, 1 MiB.
    /// </summary>
    private const int Chunk = 1024 * Kilo;

    /// <summary>
    /// Sizes are in KiB. 2560 is two ranges of 1024 and a rest of 512, which joins the second to
    /// make 1536. For 1946 the rest of 922 joins the only full range, while 2048 leaves no rest.
    /// </summary>
    [Theory]
    [InlineData(2560, new[] { 1024, 1536 })]
    [InlineData(2048, new[] { 1024, 1024 })]
    [InlineData(1946, new[] { 1946 })]
    [InlineData(1, new[] { 1 })]
    public void A_small_rest_travels_with_the_last_range(int size, int[] lengths)
    {
        var plan = Plan(size * Kilo);
        Assert.Equal(lengths, Started(plan).Select(chunk => chunk.Length / Kilo));
    }

    [Fact]
    public void However_small_the_ranges_that_a_server_wants_they_take_little_memory()
    {
        // Counts the memory of this thread alone, so tests that run beside it do not disturb the
        // figure.
        var before = GC.GetAllocatedBytesForCurrentThread();
        // A file of 2 GB in ranges of one byte: the constructor may allocate neither a record for
        // each range nor the buffer of the file within the 4 MB allowed below.
        _ = new ChunkPlan(
            new(DownloadType.DOWNLOAD_MULTI_FILE, new([new() { ResSize = int.MaxValue }], [new()]), null),
            10,
            chunkSize: 1
        );
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 4_000_000);
    }

    [Fact]
    public void A_range_that_breaks_off_goes_on_where_it_stopped_then_in_halves()
    {
        var plan = Plan(Chunk);
        // 300 of 1024 KiB arrive, so the next request starts at 300 and asks for 724.
        BreakOff(plan, Begin(plan), 300 * Kilo);
        var rest = Begin(plan);
        Assert.Equal((300 * Kilo, 724 * Kilo, 1), (rest.Offset, rest.Length, rest.RetryCount));

        // Another 24 KiB arrive. The remaining 700 are split into 350 from 324 and 350 from 674.
        BreakOff(plan, rest, 24 * Kilo);
        var halves = Started(plan);
        Assert.Equal(
            [(324 * Kilo, 350 * Kilo), (674 * Kilo, 350 * Kilo)],
            halves.Select(half => (half.Offset, half.Length))
        );

        // A half keeps the retry count of the whole range. It has no retries left, so the next request is scrambled.
        BreakOff(plan, halves[0], 0);
        Assert.True(Begin(plan).XOR);
    }

    [Fact]
    public void A_small_range_is_scrambled_first_and_then_split_down_to_16_bytes()
    {
        var plan = Plan(33);
        // Two plain tries and then two scrambled ones get nothing, and only after that is the
        // range split.
        for (var i = 0; i < 2; i++)
            BreakOff(plan, Begin(plan), 0);
        for (var i = 0; i < 2; i++)
        {
            var scrambled = Begin(plan);
            Assert.True(scrambled.XOR);
            BreakOff(plan, scrambled, 0);
        }

        var halves = Started(plan);
        Assert.Equal([16, 17], halves.Select(half => half.Length));
        halves.ForEach(half => BreakOff(plan, half, 0));
        // The half of 17 bytes is split into 8 and 9. The half of 16 is small enough to stay
        // whole, and it comes after the new parts.
        Assert.Equal([8, 9, 16], Started(plan).Select(half => half.Length));
    }

    [Fact]
    public void A_server_that_cannot_be_reached_is_left_for_others_and_the_range_stays_whole()
    {
        // Two servers share the default ISP; the third has another one and must not be asked.
        var plan = Plan(Chunk, new() { IP = "dead" }, new() { IP = "alive" }, new() { IP = "far", ISP = 2 });
        var asked = new List<string>();
        for (var i = 0; i < 12; i++)
        {
            var chunk = Begin(plan, connects: false);
            asked.Add(chunk.Server!.Server.IP);
            if (chunk.Server.Server.IP == "dead")
            {
                // Ended before it was connected, which is how an unreachable server looks to the
                // plan.
                plan.End(chunk);
                continue;
            }
            // One byte arrives each time, so this server makes progress and stays preferable.
            BreakOff(plan, chunk, 1);
        }
        // At least one request proves that the dead server was tried at all.
        Assert.InRange(asked.Count(server => server == "dead"), 1, 5);
        Assert.DoesNotContain("far", asked);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Files_are_whole_however_often_their_ranges_break_off(int seed)
    {
        // Fixed seeds make a failing run repeatable.
        var chance = new Random(seed);
        // The sizes must differ, because a range finds its content by the size of its file. An
        // empty file and one of a single byte are included.
        var files = new[] { 3 * Chunk + 17, 0, 70_000, 1 }
            .Select(size =>
            {
                var data = new byte[size];
                chance.NextBytes(data);
                return data;
            })
            .ToArray();
        var download = Download([.. files.Select(file => file.Length)], new ServerIPData());
        var plan = new ChunkPlan(download, 4, Chunk);

        var running = new List<DownChunkData>();
        while (!plan.IsComplete)
        {
            // The pattern does not match null, so the loop ends when the plan has no range to give
            // for now.
            while (plan.Next() is var (chunk, server))
                running.Add(Ask(chunk, server));
            // Ranges end in random order. At least one has to be running while the plan is
            // incomplete, or the index fails.
            var next = running[chance.Next(running.Count)];
            running.Remove(next);
            // About one range in three arrives whole; the others break off after 0 to Length - 1
            // bytes.
            var size = chance.Next(3) == 0 ? next.Length : chance.Next(next.Length);
            var content = files.First(file => file.Length == next.File.Drd.ResSize);
            Give(next, content.AsSpan(next.Offset, size));
            plan.End(next);
        }

        var arrived = new List<MultiFileOK>();
        while (download.Files.TryTake(out var file))
            arrived.Add(file);
        // Both sides are sorted by size, since files complete in random order. A file that is
        // missing, doubled or damaged makes the lists differ.
        Assert.Equal(
            files.OrderBy(file => file.Length),
            arrived.OrderBy(file => file.Drd.ResSize).Select(file => file.Data)
        );
    }

    /// <summary>
    /// Plans a single file, with one default server if none is named.
    /// </summary>
    private static ChunkPlan Plan(int size, params ServerIPData[] servers) =>
        new(Download([size], servers is [] ? [new ServerIPData()] : servers), 10, Chunk);

    private static DownloadData Download(int[] sizes, params ServerIPData[] servers) =>
        new(
            DownloadType.DOWNLOAD_MULTI_FILE,
            new([.. sizes.Select(size => new DownResData { ResSize = (uint)size })], servers),
            null
        );

    /// <summary>
    /// Takes and connects every range that the plan gives out at this moment.
    /// </summary>
    private static List<DownChunkData> Started(ChunkPlan plan)
    {
        var started = new List<DownChunkData>();
        while (plan.Next() is var (chunk, server))
            started.Add(Ask(chunk, server));
        return started;
    }

    /// <summary>
    /// Takes one range and throws if the plan has none to give.
    /// </summary>
    private static DownChunkData Begin(ChunkPlan plan, bool connects = true)
    {
        var (chunk, server) = plan.Next()!.Value;
        return Ask(chunk, server, connects);
    }

    /// <summary>
    /// Starts the request for a range. If <paramref name="connects"/> is true, the server also receives it.
    /// </summary>
    private static DownChunkData Ask(DownChunkData chunk, CheckServerIP server, bool connects = true)
    {
        chunk.Begin([1], server, 0);
        if (connects)
            Connect(chunk);
        return chunk;
    }

    /// <summary>
    /// Brings a request to the point where an answer can come: linked, and with all its waiting
    /// bytes sent.
    /// </summary>
    private static void Connect(DownChunkData chunk)
    {
        chunk.Connected(0);
        chunk.Sent(chunk.Next(0).Length, 0);
    }

    /// <summary>
    /// Ends a range after the given number of data bytes. Ranges from Started are already
    /// connected, so the state is checked to avoid doing it twice.
    /// </summary>
    private static void BreakOff(ChunkPlan plan, DownChunkData chunk, int after)
    {
        if (chunk.State == ChunkState.CHUNK_CONNECT)
            Connect(chunk);
        Give(chunk, new byte[after]);
        plan.End(chunk);
    }

    /// <summary>
    /// Answers with the size of the range, followed by <paramref name="data"/>, which may be shorter than the range.
    /// </summary>
    private static void Give(DownChunkData chunk, ReadOnlySpan<byte> data)
    {
        // The top four bits mark the word as a size. A range of 33 bytes is announced by
        // 0xF0000021.
        byte[] answer = [.. BitConverter.GetBytes(0xF0000000 | (uint)chunk.Length), .. data];
        // Starts at 4 because only the data is scrambled, not the size before it.
        for (var i = 4; chunk.XOR && i < answer.Length; i++)
            answer[i] ^= ServerAgreement.ScrambleByte;
        for (var rest = answer.AsSpan(); !rest.IsEmpty;)
        {
            // The range takes no more than its Room at once, so the answer is delivered in pieces,
            // and Room is asked for again after each.
            var size = Math.Min(rest.Length, chunk.Room.Length);
            rest[..size].CopyTo(chunk.Room);
            chunk.Receive(size, 0);
            rest = rest[size..];
        }
    }
}
