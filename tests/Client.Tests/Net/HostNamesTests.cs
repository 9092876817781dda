using Dorvane.Client.App;
using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.Net;

public sealed class HostNamesTests : IDisposable
{
    private readonly RunningClient m_Client = new(new NetHost());

    public void Dispose() => m_Client.Dispose();

    [Theory, InlineData(""), InlineData("a-label-longer-than-any-name-server-would-ever-accept-in-its-life")]
    public void A_name_leads_to_its_IPv4_address_also_when_the_prefixed_one_leads_nowhere(string prefix)
    {
        HostNames.Instance.BestDomainPrefix = prefix;
        ushort port = 80;
        Assert.Equal("127.0.0.1", HostNames.Instance.GetHostAddresses("localhost", ref port, HostNames.Tcp));
    }

    [Fact]
    public void The_security_service_may_know_another_way()
    {
        HostNames.Instance.GetSecurityServerIP = (host, port, _, out newHost, out newPort) =>
        {
            (newHost, newPort) = ("10.0.0.1", (ushort)(port + 1));
            return host == "local_host";
        };
        ushort port = 80;
        Assert.Equal("10.0.0.1", HostNames.Instance.GetHostAddresses("local.host", ref port, HostNames.Tcp));
        Assert.Equal(81, port);

        HostNames.Instance.EnableTaijidun = false;
        Assert.Equal("127.0.0.1", HostNames.Instance.GetHostAddresses("localhost", ref port, HostNames.Tcp));
    }
}
