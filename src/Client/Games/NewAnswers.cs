using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games;

/// <summary>What the hall says at a slot or at a pool, each once: after a lost link it repeats its last answer, since that may have been lost, too.</summary>
public sealed class NewAnswers
{
    private byte[]? m_Last;

    /// <returns>False for one that has been here before the link broke.</returns>
    public bool IsNew<T>(T answer) where T : NetCmdBase
    {
        var (before, now) = (m_Last, m_Last = NetCmdHelper.CmdToBytes(answer, 0));
        return !NetServices.Instance.IsReturning || !before.AsSpan().SequenceEqual(now);
    }

    public void Tell<T>(T answer) where T : NetCmdBase
    {
        if (IsNew(answer))
            News.Instance.Tell(answer);
    }
}
