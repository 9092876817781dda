using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>One list that the lobby gets from the web site when it opens, and who takes it.</summary>
public sealed record WebList(Func<FormattableString> Question, Action<WebAnswer> Load)
{
    /// <summary>
    /// Asks for all at once, so that a dead web site costs one wait and not one for each, and hands them out in their order. What doesn't come, or can't
    /// be read, leaves its feature as it was.
    /// </summary>
    public static IEnumerable<Wait> LoadAll(IEnumerable<WebList> lists)
    {
        (WebList List, Task<WebAnswer> Answer)[] asked = [.. lists.Select(static list => (list, WebCall.Ask(list.Question())))];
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
