using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby.Invite;

/// <summary>
/// Shares the game's web address with the player's ID in it: a new player who comes through it counts as invited by
/// him.
/// </summary>
internal static class GameLink
{
    /// <summary>Channel ID of addresses that are sent to one friend.</summary>
    private const int ToFriend = 3;

    /// <param name="key">Name of the URL parameter that contains the player's ID.</param>
    /// <param name="isForAll">True to show it to all of the player's friends; false to send it to one.</param>
    public static void Share(string key, bool isForAll)
    {
        var player = PlayerRole.Instance.RoleMe.GetGameID();
        var address = $"{ServerSetting.Instance.Website_Original}/wechat/app?{key}={player}";
        if (!isForAll)
            address += $"&channelID={ToFriend}";
        var title = StringTable.Instance.GetString("Share_Title");
        var description = StringTable.Instance.GetString("Share_Description");
        GlobalHallUIMgr.Instance.isShareUrl = true;
        NativeInterface.WeiXinShareUrl(address, title, description, isForAll);
    }
}
