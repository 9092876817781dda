using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>The sub-games of the hall. It knows none of them: each has joined by itself.</summary>
public sealed class GameLogicMgr
{
    private readonly List<ISubGame> m_Games = [];

    public IEnumerable<ISubGame> Open => m_Games.Where(static game => game.IsOpen);

    public void Add(ISubGame game) => m_Games.Add(game);

    /// <summary>Null for a game that is not built yet.</summary>
    public ISubGame? Find(GameKind kind) => m_Games.Find(game => game.Kind == kind);

    public bool IsOpen(GameKind kind) => Find(kind)?.IsOpen == true;

    public void Update(float delta)
    {
        foreach (var game in m_Games)
            game.Update(delta);
    }

    /// <summary>Closes every sub-game's window.</summary>
    public void ShutDown()
    {
        foreach (var game in m_Games)
            game.ShutDown();
    }

    public void ForgetLastBets()
    {
        foreach (var game in m_Games)
            game.ForgetLastBet();
    }
}
