using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Takes received commands on the main thread.</summary>
public interface ICmdHandler
{
    /// <summary>Asked once a frame; commands wait while it is false.</summary>
    bool CanProcessCmd();

    /// <summary>True when nobody else needs to see the command.</summary>
    bool Handle(NetCmdPack pack);

    void StateChanged(NetState state);
}
