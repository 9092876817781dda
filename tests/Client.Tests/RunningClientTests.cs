/*
 * Checks that a singleton belongs to one running client: two clients play at once, and a thread
 * started by each must read the gold of its own.
 */
using Dorvane.Engine.Headless;

namespace Dorvane.Client.Tests;

public class RunningClientTests
{
    private sealed class Purse : Singleton<Purse>
    {
        public int Gold;
    }

    [Fact]
    public async Task Two_clients_in_one_process_share_nothing_and_their_threads_know_whom_they_work_for()
    {
        async Task<int> Play(int gold)
        {
            using var client = new RunningClient(new HeadlessHost());
            Purse.Instance.Gold = gold;
            // The rest may resume on another pool thread, and must still find its client.
            await Task.Yield();

            var seen = 0;
            var thread = new Thread(() => seen = Purse.Instance.Gold);
            thread.Start();
            thread.Join();
            return seen;
        }

        var both = await Task.WhenAll(Task.Run(() => Play(1)), Task.Run(() => Play(2)));
        Assert.Equal([1, 2], both);
    }
}
