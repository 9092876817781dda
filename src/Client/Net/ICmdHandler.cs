using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Handles received commands on the main thread.</summary>
public interface ICmdHandler
{
    /// <summary>Asked once in each frame. While it returns false, commands stay in the queue.</summary>
    bool CanProcessCmd();

    /// <summary>Handles a command. False if it has to be passed on to the next handler.</summary>
    bool Handle(NetCmdPack pack);

    void StateChanged(NetState state);
}
