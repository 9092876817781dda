using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A list that the lobby requests from the web site when it opens, and the method that receives the answer.
/// </summary>
public sealed record WebList(Func<FormattableString> Question, Action<WebAnswer> Load)
{
    /// <summary>
    /// Requests all lists at once, so that an unreachable web site costs only one timeout, and passes on the answers in
    /// the order of the lists. If an answer is missing or can't be read, its feature keeps the data that it had.
    /// </summary>
    public static IEnumerable<Wait> LoadAll(IEnumerable<WebList> lists)
    {
        var asked = new List<(WebList List, Task<WebAnswer> Answer)>();
        foreach (var list in lists)
        {
            var answer = WebCall.Ask(list.Question());
            asked.Add((list, answer));
        }
        foreach (var (list, answer) in asked)
        {
            yield return Wait.For(answer);
            list.Take(answer.GetAwaiter().GetResult());
        }
    }

    private void Take(WebAnswer answer)
    {
        if (answer.Error is not null)
            return;
        try
        {
            Load(answer);
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
        }
    }
}
