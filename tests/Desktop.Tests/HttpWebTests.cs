/*
 * Tests HttpWeb against a bare TcpListener on the loopback address, where the test itself plays
 * the server. Port 0 lets the system pick a free port, which LocalEndpoint then supplies for the
 * address. Get is started without await, because the same method still has to accept the
 * connection and answer it.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop.Tests;

public class HttpWebTests
{
    /// <summary>The player waits for the reply, so every failure must be returned as one.</summary>
    [Theory]
    [InlineData("302 Found\r\nLocation: file:///etc/hostname")]
    [InlineData("302 Found\r\nLocation: ftp://127.0.0.1/x")]
    [InlineData("302 Found\r\nLocation: http://[")]
    [InlineData("200 OK\r\nContent-Length: 99999999")]
    [InlineData("500 Busy\r\nContent-Length: 0")]
    [InlineData("nonsense")]
    public async Task Whatever_a_server_does_is_a_reply(string answer)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        using var web = new HttpWeb();
        var asked = ((IWeb)web).Get($"http://{server.LocalEndpoint}/", TimeSpan.FromSeconds(10));
        using (var client = await server.AcceptTcpClientAsync())
        {
            var line = client.GetStream();
            // The request is read first, since closing a connection with unread bytes can reset it
            // and lose the reply.
            Assert.NotEqual(0, await line.ReadAsync(new byte[4096]));
            await line.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {answer}\r\nConnection: close\r\n\r\n"));
        }
        Assert.NotNull((await asked).Error);
    }

    [Fact]
    public async Task The_time_limit_begins_when_the_servers_of_this_machine_are_up()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var start = new TaskCompletionSource();
        using var web = new HttpWeb { Servers = start.Task };
        var asked = ((IWeb)web).Get($"http://{silent.LocalEndpoint}/", TimeSpan.FromMilliseconds(50));
        // Four times the limit of 50 ms, so a request that is still open shows that the limit has
        // not begun. The server never answers, and after SetResult it is the limit that ends the
        // request.
        await Task.Delay(200);
        Assert.False(asked.IsCompleted);
        start.SetResult();
        Assert.NotNull((await asked).Error);
    }

    [Fact]
    public async Task A_proxy_is_asked_for_other_machines_only()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var usual = HttpClient.DefaultProxy;
        // The default proxy belongs to the whole process, so the finally block has to put the old
        // one back.
        HttpClient.DefaultProxy = new WebProxy($"http://{server.LocalEndpoint}");
        try
        {
            using var web = new HttpWeb();
            // A direct request names only the path, one through a proxy the full address. The same
            // listener plays both parts.
            Assert.Equal("GET / HTTP/1.1", await FirstLine($"http://{server.LocalEndpoint}/"));
            Assert.Equal("GET http://reef.invalid/ HTTP/1.1", await FirstLine("http://reef.invalid/"));

            async Task<string?> FirstLine(string address)
            {
                var asked = ((IWeb)web).Get(address, TimeSpan.FromSeconds(10));
                using var client = await server.AcceptTcpClientAsync();
                var line = await new StreamReader(client.GetStream()).ReadLineAsync();
                await client
                    .GetStream()
                    .WriteAsync("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
                await asked;
                return line;
            }
        }
        finally
        {
            HttpClient.DefaultProxy = usual;
        }
    }
}
