using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>Gold that is shot away and won, and what else the player's state tells of somebody at the table.</summary>
public sealed partial class ScenePlayerMgr
{
    /// <summary>A shot's cost.</summary>
    public void ConsumeGold(byte clientSeat, int gold)
    {
        if (GetPlayer(clientSeat) is null)
        {
            LogMgr.Log("client Player is null.");
            return;
        }
        if (clientSeat == MyClientSeat && !MatchJudge.IsMatch())
            GlobalHallUIMgr.Instance.AddGlod(-gold);
        UpdatePlayerGold(clientSeat, -gold);
    }

    /// <summary>A catch's gold, or a coin of it.</summary>
    public void UpdatePlayerGold(byte clientSeat, int gold)
    {
        if (GetPlayer(clientSeat) is not { } player)
            return;
        PlayerRole.Instance.OnAddUserGlobelByCatchedData(clientSeat, gold);
        player.Launcher.UpdateUserGold(clientSeat);
    }

    /// <summary>Shows what a player has now.</summary>
    public void UpdatePlayerGold(uint userID)
    {
        if (FindPlayer(userID) is { } player)
            player.Launcher.UpdateUserGold(player.ClientSeat);
    }

    public void UpdateEnergy(int energy) => MySelf?.Launcher.UpdateEnergy(energy);

    public void UpdateMyLauncherChange() => MySelf?.Launcher.UpdateLauncherChange();

    /// <summary>The own level has its place on the head bar.</summary>
    public void UpdateVipLevelData(uint userID)
    {
        if (FindPlayer(userID) is { } player && player != MySelf)
            player.Launcher.VipLevel = PlayerRole.Instance.TableManager.GetTableRole(userID)?.GetVipLevel() ?? 0;
    }

    public void SetMatchGoldBg(uint userID) => FindPlayer(userID)?.Launcher.SetMatchGoldBg();

    /// <summary>Another player draws a card of his lottery.</summary>
    public void ShowLotteryState(uint userID, bool isOpen)
    {
        if (FindPlayer(userID) is { } player && player != MySelf)
            player.Launcher.ShowLotteryState(isOpen);
    }

    private ScenePlayer? FindPlayer(uint userID)
    {
        var role = PlayerRole.Instance;
        return userID == role.RoleMe.GetUserID() ? MySelf
            : role.TableManager.GetTableRole(userID) is { } other ? GetPlayer(SceneRuntime.ServerToClientSeat(other.GetSeat())) : null;
    }
}
