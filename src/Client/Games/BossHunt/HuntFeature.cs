using Dorvane.Client.Player;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>The boss hunt's door: the lobby's button opens the announcement, and that leads to the boss.</summary>
internal sealed class HuntFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        var role = PlayerRole.Instance.RoleQuorvik;
        var hunt = new QuorvikMainUI();
        windows.GameLogicMgr.Add(hunt);
        windows.HallButtons["Quorvik"] = () => new(role.IsInHunterTime(), CountDown: role.IsInConsumeTimeShowActiveTime() ? role.GetLastTimeToActive() : "");
        windows.Answers.On(MssageType.QuorvikEnd, _ => MessageRule.Always(hunt.ShutDown));
        windows.Answers.On(MssageType.QuorvikEnd2, _ => MessageRule.Always(hunt.CloseQuorvikActivity));
        news.Hear<HuntAnnounced>(_ =>
        {
            // The answer may come late: to somebody who plays elsewhere, is on his way there, or is gone.
            if (LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL && !windows.GameLogicMgr.Open.Any() && !windows.IsShopLoading)
                hunt.OpenQuorvikActivity();
        });
        news.Hear<LinkBack>(_ => role.AskAgain());
    }
}
