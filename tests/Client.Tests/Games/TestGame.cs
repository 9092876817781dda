using Dorvane.Client.Config;
using Dorvane.Engine.Layout;

namespace Dorvane.Client.Tests.Games;

/// <summary>A sub-game as small as can be: its hall answers when the test says so.</summary>
[Layout("ExtraRes/UI/Predab/", "MiniGame_Settting")]
internal sealed class TestGame(GameKind kind = GameKind.GameKind_Sumbalo) : BaseWnd, ISubGame
{
    public GameKind Kind => kind;

    public uint PayPosition => 200;

    public int Joins { get; private set; }

    public int Leaves { get; private set; }

    public bool IsRich { get; set; } = true;

    public bool Join()
    {
        Joins++;
        return IsRich;
    }

    public void LeaveTable() => Leaves++;
}
