using Dorvane.Client.Player;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// Connects the boss hunt to the lobby: a button there opens the announcement, from which the player enters the hunt.
/// </summary>
internal sealed class HuntFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var role = PlayerRole.Instance.RoleQuorvik;
        var hunt = new QuorvikMainUI();
        windows.GameLogicMgr.Add(hunt);
        windows.HallButtons["Quorvik"] = () =>
        {
            var isShown = role.IsInHunterTime();
            var countDown = role.IsInConsumeTimeShowActiveTime() ? role.GetLastTimeToActive() : "";
            return new(isShown, CountDown: countDown);
        };
        windows.Answers.On(MssageType.QuorvikEnd, _ => MessageRule.Always(hunt.ShutDown));
        windows.Answers.On(MssageType.QuorvikEnd2, _ => MessageRule.Always(hunt.CloseQuorvikActivity));
        news.Hear<HuntAnnounced>(_ =>
        {
            // The hall's reply may come late. The announcement only opens if the player is still in the lobby and isn't
            // entering a game.
            var isInLobby = LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;
            var isEnteringGame = windows.GameLogicMgr.Open.Any() || windows.IsShopLoading;
            if (isInLobby && !isEnteringGame)
                hunt.OpenQuorvikActivity();
        });
        news.Hear<LinkBack>(_ => role.AskAgain());
    }
}
