/*
 * A headless host whose clock tests can reach through Running to skip ahead.
 */
using Dorvane.Engine.Headless;

namespace Dorvane.Client.Tests.Net;

internal sealed class NetHost : HeadlessHost
{
    public RunningClock Running { get; } = new();

    public override TimeProvider Clock => Running;
}
