using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;

namespace Dorvane.Client.Shop;

/// <summary>Decides which players see treasure bowls.</summary>
public static class JBPSetting
{
    /// <summary>The VIP level from which players see treasure bowls and can give them away.</summary>
    public const byte LeastVip = 2;

    private const uint TreasureBowl = 1700;

    /// <summary>Whether an item is shown in bags and shops. Only treasure bowls can be hidden.</summary>
    public static bool ShowJBP(uint itemID)
    {
        if (itemID != TreasureBowl)
            return true;
        return ServerSetting.Instance.IsShowSystem(GameSystem.JBP)
            && SDKMgr.Instance.IsOfficialVersion
            && PlayerRole.Instance.RoleMe.GetVipLevel() >= LeastVip;
    }
}
