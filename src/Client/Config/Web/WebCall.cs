using System.Globalization;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

/// <summary>
/// Requests to the game's web site: <c>WebCall.Ask(owner, $"/api/normal/shopnum?userID={id}", answer => ...)</c>.
/// </summary>
public static class WebCall
{
    private const int MostAnswerBytes = 4 * 1024 * 1024;

    private static readonly TimeSpan m_Timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Sends a request and passes the reply to <paramref name="then"/>, also if the request failed, but not if the
    /// owner is gone by then. All values inserted into the address are escaped.
    /// </summary>
    public static void Ask(IOwner owner, FormattableString question, Action<WebAnswer> then)
    {
        var asked = Ask(question);
        RunningClient.Current.Stage.Schedule.Run(owner, Await(asked, then));
    }

    /// <summary>
    /// Sends a request, for routines that wait for the reply. The task never throws: <see cref="WebAnswer.Error"/>
    /// tells of a failure.
    /// </summary>
    public static Task<WebAnswer> Ask(FormattableString question) => Fetch(AddressOf(question));

    /// <summary>The full address of a request, for callers that open it in a browser.</summary>
    public static string AddressOf(FormattableString question)
    {
        var culture = CultureInfo.InvariantCulture;
        var values = Array.ConvertAll(question.GetArguments(), Escape);
        return ServerSetting.Instance.Website + string.Format(culture, question.Format, values);

        object Escape(object? value) => Uri.EscapeDataString(Convert.ToString(value, culture) ?? "");
    }

    /// <summary>Downloads what is at a full address, which may be on any web site.</summary>
    public static Task<WebAnswer> Fetch(string address) =>
        Call(address, static address => RunningClient.Current.Host.Web.Get(address, m_Timeout));

    /// <summary>Sends a form to one of the site's pages.</summary>
    public static Task<WebAnswer> Post(string page, IReadOnlyDictionary<string, string> form)
    {
        return Call(ServerSetting.Instance.Website + page, PostTo);

        Task<WebReply> PostTo(string address)
        {
            if (WebAddress.TryRead(address, out var uri))
                return RunningClient.Current.Host.Web.Post(uri, form, m_Timeout);
            return Task.FromResult(WebReply.Failed("this is no web address"));
        }
    }

    private static async Task<WebAnswer> Call(string address, Func<string, Task<WebReply>> call)
    {
        // Logs the address without its query, which holds tokens, codes and phone numbers.
        var page = address.Split('?')[0];
        LogMgr.Log(page);
        var reply = await call(address).ConfigureAwait(false);
        if (reply.Body.Length > MostAnswerBytes)
            reply = WebReply.Failed("the answer is too long");
        if (reply.Error is not null)
            LogMgr.Log($"{page}: {reply.Error}");
        return new(reply);
    }

    private static IEnumerable<Wait> Await(Task<WebAnswer> asked, Action<WebAnswer> then)
    {
        yield return Wait.For(asked);
        then(asked.GetAwaiter().GetResult());
    }
}
