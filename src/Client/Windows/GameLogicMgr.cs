using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// The sub-games, and how the player enters and leaves them. Each game registers itself, so this class depends on none
/// of them.
/// </summary>
public sealed class GameLogicMgr
{
    private readonly List<ISubGame> m_Games = [];
    private readonly Request m_Join = new();
    private Routine? m_Joining;

    public IEnumerable<ISubGame> Open => m_Games.Where(static game => game.IsShow());

    private static Stage Stage => RunningClient.Current.Stage;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Add(ISubGame game) => m_Games.Add(game);

    /// <summary>
    /// Returns null if no game of this kind is registered, and for <see cref="GameKind.End"/>. If there are several,
    /// the last one registered is used.
    /// </summary>
    public ISubGame? Find(GameKind kind) => m_Games.FindLast(game => game.Kind == kind && kind < GameKind.End);

    /// <summary>
    /// Called when the player chooses a game: loads its resources, then asks the hall for a seat. If there is a newer
    /// resource pack, this only downloads it, and the player has to choose the game again afterwards.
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

    /// <summary>
    /// Loads a game's resources and asks the hall for a seat, without checking for a newer resource pack. Called
    /// directly for a game that has no tile in the lobby.
    /// </summary>
    public void Enter(ISubGame game, ResType pack)
    {
        Destination.Instance.Choose(game, StopWaiting);
        Windows.ShowShopLoading(Destination.Instance.GiveUp);
        ResManager.Instance.BeginLoadRes(pack, true);
        var sounds = ResManager.Instance.LoadAllObject<Audio>(ResManager.FolderOf(pack) + "/Audio/", pack);
        GlobalAudioMgr.Instance.InitAudioClip(sounds);
        m_Joining = Stage.Schedule.Run(Stage.World, Join(game));
    }

    /// <summary>
    /// Opens a game's window after the hall has let the player in. Does nothing if it is already open, as when the hall
    /// repeats its reply after a reconnect.
    /// </summary>
    public void LetIn(BaseWnd game)
    {
        if (game.IsShow())
            return;
        var isLetIn = TryLetIn((ISubGame)game);
        if (isLetIn)
            game.OpenUI(OpenUIStyle.None);
    }

    /// <summary>
    /// Runs an action that takes the player out of the lobby, and therefore out of its games. An open game decides when
    /// to run it, and may ask the player first.
    /// </summary>
    public void CallAway(Action go)
    {
        if (Open.FirstOrDefault() is { } game)
            game.CallAway(go);
        else
            go();
    }

    /// <summary>
    /// True if the player still wants to enter a game that the hall has let him into, or is already in it. If he has
    /// given it up or is playing elsewhere, this tells the hall that he leaves, and returns false.
    /// </summary>
    public bool TryLetIn(ISubGame game)
    {
        if (game.IsShow())
            return true;
        var isElsewhere = Open.Any() || LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_SCENE;
        if (!isElsewhere && !Destination.Instance.IsGivenUp(game))
            return true;
        game.LeaveTable();
        return false;
    }

    /// <summary>
    /// Called after a reconnect: the player has lost his seats, and a pending request for one may be lost, too. Asks
    /// for them again.
    /// </summary>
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

    /// <summary>
    /// Closes the windows of all sub-games, and gives up the one that the player is waiting to enter.
    /// </summary>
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

    /// <summary>
    /// Called when a game's window opens: ends the waiting for it. Also closes the news banner, since its position and
    /// colour are different in each game; the next news item opens it again.
    /// </summary>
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
        // If the player has been seated in a fish room in the meantime, his payments belong to that room.
        if (Windows.payPositionId == game.PayPosition)
            Windows.payPositionId = GlobalHallUIMgr.LobbyPosition;
        News.Instance.Tell(new SubGameEvent(game, false));
    }

    private void StopWaiting()
    {
        m_Joining?.Stop();
        m_Join.End();
        Windows.CloserShopLoading();
    }

    private IEnumerable<Wait> Join(ISubGame game)
    {
        var reading = game.Prepare();
        if (reading is { IsCompleted: false })
            yield return Wait.For(reading);
        m_Join.Begin(Stage.World, Ask, OnNoAnswer);
        // No reply is expected if the game needs no seat and is open already, or if the player can't join.
        if (!Windows.IsShopLoading)
            m_Join.End();

        void Ask()
        {
            if (!game.Join())
                Windows.CloserShopLoading();
        }
    }

    private static void OnNoAnswer()
    {
        // The hall has refused in the meantime, or the player has stopped waiting.
        if (!Windows.IsShopLoading)
            return;
        Windows.CloserShopLoading();
        Windows.Tip("MiniGame_NoAnswer", 3);
    }
}
