using System.Collections.Concurrent;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>The handlers that the features have registered: for commands, web pages, files and items.</summary>
public sealed partial class Hall
{
    /// <summary>The feature that handles each command or web page, by the command's ID or the page's path.</summary>
    private readonly Dictionary<object, Feature> m_Owners = [];
    private readonly ConcurrentDictionary<NetCmdType, Action<Session, NetCmdBase>> m_Answers = new();
    private readonly Dictionary<string, Func<Question, string?>> m_Pages = [];

    /// <summary>Commands without a handler that clients have sent. Each is logged once.</summary>
    private readonly HashSet<NetCmdType> m_Unanswered = [];

    internal Dictionary<EItemType, Gift> Gifts { get; } = [];

    internal Dictionary<EItemType, Use> Uses { get; } = [];

    /// <summary>
    /// Functions that return the gold which a player may have to pay when a round ends. Each game with such debts adds
    /// one. The player can't spend that gold elsewhere.
    /// </summary>
    internal List<Func<Player, long>> Debts { get; } = [];

    internal Dictionary<string, Func<string, byte[]?>> Files { get; } = [];

    /// <summary>Replaces a command's handler, so that tests can see how clients react to other replies.</summary>
    public void ReplaceHandler<T>(NetCmdType id, Action<Session, T> answer)
        where T : NetCmdBase => m_Answers[id] = (session, cmd) => answer(session, (T)cmd);

    internal void Register<T>(Feature owner, NetCmdType id, Action<Session, T> answer)
        where T : NetCmdBase
    {
        Register(owner, id);
        ReplaceHandler(id, answer);
    }

    internal void Register(Feature owner, string path, Func<Question, string?> answer)
    {
        Register(owner, path);
        m_Pages.Add(path, answer);
    }

    /// <summary>
    /// Returns a page of the web site; null if there is no such page, or if it is for players and the request doesn't
    /// prove to come from one.
    /// </summary>
    public string? Answer(Question call) => m_Pages.GetValueOrDefault(call.Path)?.Invoke(call);

    /// <summary>
    /// Returns a generated file by its path below the download server's root; null if there is no such file.
    /// </summary>
    public byte[]? Publish(string path)
    {
        foreach (var (start, write) in Files)
            if (path.StartsWith(start, StringComparison.OrdinalIgnoreCase))
                return write(path.ToLowerInvariant());
        return null;
    }

    /// <summary>
    /// Handles a command. Returns false if it is null: what the client sent could not be read as a command.
    /// </summary>
    internal bool Answer(Session session, NetCmdBase? cmd)
    {
        if (cmd is null)
            return false;
        var id = cmd.GetCmdType();
        if (m_Answers.TryGetValue(id, out var answer))
        {
            Try(() => answer(session, cmd));
            return true;
        }
        var isFirstTime = m_Unanswered.Add(id);
        if (isFirstTime)
            Log($"Nobody answers {id}.");
        return true;
    }

    private void Register(Feature owner, object what)
    {
        if (!m_Owners.TryAdd(what, owner))
            throw new InvalidOperationException(
                $"{what} is answered by {m_Owners[what].GetType().Name} and by {owner.GetType().Name}."
            );
    }
}
