using Dorvane.Client.Config;
using Dorvane.Engine.Layout;

namespace Dorvane.Client.Tests.Games;

/// <summary>A minimal sub-game. The test decides when the hall lets the player in.</summary>
[Layout("ExtraRes/UI/Predab/", "MiniGame_Settting")]
internal sealed class TestGame(GameKind kind = GameKind.GameKind_Sumbalo) : BaseWnd, ISubGame
{
    public GameKind Kind => kind;

    public uint PayPosition => 200;

    public int Joins { get; private set; }

    public int Leaves { get; private set; }

    public bool IsRich { get; set; } = true;

    /// <summary>
    /// Returned by <see cref="Prepare"/>: the loading of the game's resources, which happens on other threads.
    /// </summary>
    public Task Reading { get; set; } = Task.CompletedTask;

    public Task Prepare() => Reading;

    public bool Join()
    {
        Joins++;
        return IsRich;
    }

    public void LeaveTable() => Leaves++;
}
