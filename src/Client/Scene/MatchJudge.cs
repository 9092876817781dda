using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

public static class MatchJudge
{
    /// <summary>True if the player sits at a contest's table.</summary>
    public static bool IsMatch() => PlayerRole.Instance.RoleMe.GetMonthID() != 0;
}
