using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// Updates the gold of the players at the table, and shows other changes of their state, such as their VIP level.
/// </summary>
public sealed partial class ScenePlayerMgr
{
    /// <summary>Deducts the cost of a shot.</summary>
    public void ConsumeGold(byte clientSeat, int gold)
    {
        if (GetPlayer(clientSeat) is null)
        {
            LogMgr.Log("client Player is null.");
            return;
        }
        // Deducts nothing: this only counts towards the gain of the visit, which the player can share with friends.
        if (clientSeat == MyClientSeat && !MatchJudge.IsMatch())
            GlobalHallUIMgr.Instance.AddGlod(-gold);
        UpdatePlayerGold(clientSeat, -gold);
    }

    /// <summary>
    /// Adds gold to the player at a seat: that of a catch or of a single coin, or the negative cost of a shot.
    /// </summary>
    public void UpdatePlayerGold(byte clientSeat, int gold)
    {
        if (GetPlayer(clientSeat) is not { } player)
            return;
        PlayerRole.Instance.OnAddUserGlobelByCatchedData(clientSeat, gold);
        player.Launcher.UpdateUserGold(clientSeat);
    }

    /// <summary>Shows the gold that a player has now.</summary>
    public void UpdatePlayerGold(uint userID)
    {
        if (FindPlayer(userID) is { } player)
            player.Launcher.UpdateUserGold(player.ClientSeat);
    }

    public void UpdateEnergy(int energy) => MySelf?.Launcher.UpdateEnergy(energy);

    public void UpdateMyLauncherChange() => MySelf?.Launcher.UpdateLauncherChange();

    /// <summary>Shows another player's new VIP level. The player's own level is shown on the head bar.</summary>
    public void UpdateVipLevelData(uint userID)
    {
        var player = FindPlayer(userID);
        if (player is null || player == MySelf)
            return;

        var role = PlayerRole.Instance.TableManager.GetTableRole(userID);
        player.Launcher.VipLevel = role?.GetVipLevel() ?? 0;
    }

    public void SetMatchGoldBg(uint userID) => FindPlayer(userID)?.Launcher.SetMatchGoldBg();

    /// <summary>Shows whether another player is drawing a card of his lottery.</summary>
    public void ShowLotteryState(uint userID, bool isOpen)
    {
        var player = FindPlayer(userID);
        if (player is null || player == MySelf)
            return;

        player.Launcher.ShowLotteryState(isOpen);
    }

    private ScenePlayer? FindPlayer(uint userID)
    {
        var role = PlayerRole.Instance;
        if (userID == role.RoleMe.GetUserID())
            return MySelf;

        var other = role.TableManager.GetTableRole(userID);
        if (other is null)
            return null;

        var seat = SceneRuntime.ServerToClientSeat(other.GetSeat());
        return GetPlayer(seat);
    }
}
