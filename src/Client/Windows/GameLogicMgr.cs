using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>The sub-games of the hall, and the one door into them. It knows none of them: each has joined by itself.</summary>
public sealed class GameLogicMgr
{
    private readonly List<ISubGame> m_Games = [];
    private readonly Request m_Join = new();
    private Routine? m_Way;

    public IEnumerable<ISubGame> Open => m_Games.Where(static game => game.IsShow());

    private static Stage Stage => RunningClient.Current.Stage;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Add(ISubGame game) => m_Games.Add(game);

    /// <summary>Null for a game that is not built yet, and for End, which is none. Whoever joined last stands in for others of the kind.</summary>
    public ISubGame? Find(GameKind kind) => m_Games.FindLast(game => game.Kind == kind && kind < GameKind.End);

    /// <summary>
    /// The player wants to play. What the game is made of is opened, and then it asks for a place. A newer pack is only fetched: he comes again when it is here.
    /// </summary>
    public void Enter(GameKind kind)
    {
        var pack = MiniGameUpdate.ChangeGameKindToResType(kind);
        if (Find(kind) is not { } game)
            Windows.TellLater();
        else if (MiniGameUpdate.Instance.IsNeedUpdate(pack))
            MiniGameUpdate.Instance.Fetch(pack);
        else if (game.MayJoin())
            Enter(game, pack);
    }

    /// <summary>The same for a game that is no tile of the lobby.</summary>
    public void Enter(ISubGame game, ResType pack)
    {
        Destination.Instance.Choose(game, StopWaiting);
        Windows.ShowShopLoading(Destination.Instance.GiveUp);
        ResManager.Instance.BeginLoadRes(pack, true);
        GlobalAudioMgr.Instance.InitAudioClip(ResManager.Instance.LoadAllObject<Audio>(ResManager.FolderOf(pack) + "/Audio/", pack));
        m_Way = Stage.Schedule.Run(Stage.World, Join(game));
    }

    /// <summary>The hall has let the player in. Said twice, as after a lost link, it disturbs nothing.</summary>
    public void LetIn(BaseWnd game)
    {
        if (!game.IsShow() && Comes((ISubGame)game))
            game.OpenUI(OpenUIStyle.None);
    }

    /// <summary>For all that takes the player out of the lobby, and so out of its games.</summary>
    public void CallAway(Action go)
    {
        if (Open.FirstOrDefault() is { } game)
            game.CallAway(go);
        else
            go();
    }

    /// <summary>False for who has been let in so late that he plays elsewhere, or no longer wants to: the hall hears that he doesn't come.</summary>
    public bool Comes(ISubGame game)
    {
        if (game.IsShow() || !Destination.Instance.IsGivenUp(game) && !Open.Any() && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_SCENE)
            return true;
        game.LeaveTable();
        return false;
    }

    /// <summary>The link is back, but the places aren't, and the question for one may be lost.</summary>
    public void Rejoin()
    {
        foreach (var game in Open)
            game.Rejoin();
        if (Windows.IsShopLoading)
            m_Join.Repeat();
    }

    public void Update(float delta)
    {
        foreach (var game in m_Games)
            game.Update(delta);
    }

    /// <summary>Closes every sub-game's window.</summary>
    public void ShutDown()
    {
        if (Destination.Instance.Place is ISubGame)
            Destination.Instance.GiveUp();
        foreach (var game in m_Games)
            game.ShutDown();
    }

    public void ForgetLastBets()
    {
        foreach (var game in m_Games)
            game.ForgetLastBet();
    }

    /// <summary>The line that runs over the screen has another place and colour in each game, so a new one begins.</summary>
    internal void Opened(ISubGame game)
    {
        if (Destination.Instance.Place == game)
            Destination.Instance.End();
        m_Join.End();
        Windows.CloserShopLoading();
        Windows.ShutDowNotic();
        Windows.payPositionId = game.PayPosition;
        News.Instance.Tell(new SubGameEvent(game, true));
    }

    internal void Closed(ISubGame game)
    {
        Destination.Instance.Leave(game);
        Windows.ShutDowNotic();
        // Who has been seated in a fish room meanwhile pays there.
        if (Windows.payPositionId == game.PayPosition)
            Windows.payPositionId = GlobalHallUIMgr.LobbyPosition;
        News.Instance.Tell(new SubGameEvent(game, false));
    }

    private void StopWaiting()
    {
        m_Way?.Stop();
        m_Join.End();
        Windows.CloserShopLoading();
    }

    private IEnumerable<Wait> Join(ISubGame game)
    {
        if (game.Prepare() is { IsCompleted: false } reading)
            yield return Wait.For(reading);
        m_Join.Begin(Stage.World, () =>
        {
            if (!game.Join())
                Windows.CloserShopLoading();
        }, () =>
        {
            // He was refused meanwhile, or waits no longer.
            if (!Windows.IsShopLoading)
                return;
            Windows.CloserShopLoading();
            Windows.Tip("MiniGame_NoAnswer", 3);
        });
        if (!Windows.IsShopLoading)
            m_Join.End();
    }
}
