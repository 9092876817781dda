/*
 * Checks how host names become addresses, and that names which lead nowhere make a connect return
 * false instead of throwing. The settings are on the shared HostNames.Instance, so a RunningClient
 * is created for each test and disposed after it.
 */
using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.Net;

public sealed class HostNamesTests : IDisposable
{
    private readonly RunningClient m_Client = new(new NetHost());

    public void Dispose() => m_Client.Dispose();

    /// <summary>
    /// The second prefix has 65 characters, while DNS allows 63 in a label, so the prefixed name
    /// can't be resolved and the plain one has to serve.
    /// </summary>
    [Theory, InlineData(""), InlineData("a-label-longer-than-any-name-server-would-ever-accept-in-its-life")]
    public void A_name_leads_to_its_IPv4_address_also_when_the_prefixed_one_leads_nowhere(string prefix)
    {
        HostNames.Instance.BestDomainPrefix = prefix;
        ushort port = 80;
        Assert.Equal("127.0.0.1", HostNames.Instance.GetHostAddresses("localhost", ref port, HostNames.Tcp));
    }

    [Theory]
    [InlineData("0.0.0.0")]
    [InlineData("::1")]
    [InlineData("no host")]
    [InlineData("a..b")]
    [InlineData("http://127.0.0.1/")]
    public void An_odd_address_is_a_failed_connect_and_nothing_worse(string address)
    {
        // Each address is also tried behind 300 letters, which is longer than a DNS name may be.
        foreach (var name in new[] { address, new string('a', 300) + address })
        {
            Assert.False(new TCPClient(null).Connect(name, 1, 0, 0, bThread: false));
            Assert.False(new UDPClient(new Received(), () => { }).Connect(name, 1, 0, 0, bThread: true));
        }
    }

    [Fact]
    public void The_security_service_may_know_another_way()
    {
        // The service sees the host with an underscore for the dot, "local_host", and its port
        // replaces the caller's: 80 becomes 81.
        HostNames.Instance.GetSecurityServerIP = (host, port, _, out newHost, out newPort) =>
        {
            newHost = "10.0.0.1";
            newPort = (ushort)(port + 1);
            return host == "local_host";
        };
        ushort port = 80;
        Assert.Equal("10.0.0.1", HostNames.Instance.GetHostAddresses("local.host", ref port, HostNames.Tcp));
        Assert.Equal(81, port);

        HostNames.Instance.EnableTaijidun = false;
        Assert.Equal("127.0.0.1", HostNames.Instance.GetHostAddresses("localhost", ref port, HostNames.Tcp));
    }
}
