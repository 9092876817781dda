using System.Collections.Concurrent;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>Who answers what.</summary>
public sealed partial class Hall
{
    private readonly Dictionary<object, Feature> m_Owners = [];
    private readonly ConcurrentDictionary<NetCmdType, Action<Session, NetCmdBase>> m_Answers = new();
    private readonly Dictionary<string, Func<Question, string?>> m_Pages = [];
    private readonly HashSet<NetCmdType> m_Unanswered = [];

    internal Dictionary<EItemType, Gift> Gifts { get; } = [];

    internal Dictionary<EItemType, Use> Uses { get; } = [];

    /// <summary>What a player may have to pay when a round ends. The game that reckons with it adds its part; until then the gold can't be spent elsewhere.</summary>
    internal List<Func<Player, long>> Debts { get; } = [];

    internal Dictionary<string, Func<string, byte[]?>> Files { get; } = [];

    /// <summary>Answers in the place of the owner, from now on: for tests of how clients take it.</summary>
    public void Instead<T>(NetCmdType id, Action<Session, T> answer) where T : NetCmdBase => m_Answers[id] = (session, cmd) => answer(session, (T)cmd);

    internal void Register<T>(Feature owner, NetCmdType id, Action<Session, T> answer) where T : NetCmdBase
    {
        Register(owner, id);
        Instead(id, answer);
    }

    internal void Register(Feature owner, string path, Func<Question, string?> answer)
    {
        Register(owner, path);
        m_Pages.Add(path, answer);
    }

    /// <summary>Null where there is no such page, or not for him.</summary>
    public string? Answer(Question call) => m_Pages.GetValueOrDefault(call.Path)?.Invoke(call);

    /// <summary>A file below the download server's root; null where nobody publishes it.</summary>
    public byte[]? Publish(string path) =>
        Files.FirstOrDefault(file => path.StartsWith(file.Key, StringComparison.OrdinalIgnoreCase)).Value?.Invoke(path.ToLowerInvariant());

    /// <summary>False for what is no command at all.</summary>
    internal bool Answer(Session session, NetCmdBase? cmd)
    {
        if (cmd is null)
            return false;
        var id = cmd.GetCmdType();
        if (m_Answers.TryGetValue(id, out var answer))
            Try(() => answer(session, cmd));
        else if (m_Unanswered.Add(id))
            Log($"Nobody answers {id}.");
        return true;
    }

    private void Register(Feature owner, object what)
    {
        if (!m_Owners.TryAdd(what, owner))
            throw new InvalidOperationException($"{what} is answered by {m_Owners[what].GetType().Name} and by {owner.GetType().Name}.");
    }
}
