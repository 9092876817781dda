using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games;

/// <summary>
/// Filters out replies that the hall repeats: after a broken connection it sends its last reply at a slot or at the
/// fish pool again, since that may have been lost.
/// </summary>
public sealed class NewAnswers
{
    private byte[]? m_LastAnswer;

    /// <returns>False if the same reply had already arrived before the connection broke.</returns>
    public bool TryTake<T>(T answer)
        where T : NetCmdBase
    {
        var before = m_LastAnswer;
        m_LastAnswer = NetCmdHelper.CmdToBytes(answer, 0);
        // Two equal replies in a row are normal while the connection holds.
        var isRepeated = NetServices.Instance.IsReturning && before.AsSpan().SequenceEqual(m_LastAnswer);
        return !isRepeated;
    }

    public void TellIfNew<T>(T answer)
        where T : NetCmdBase
    {
        if (TryTake(answer))
            News.Instance.Tell(answer);
    }
}
