using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby.Invite;

/// <summary>The game's address with the player's number in it: whoever comes by it has been invited by him.</summary>
internal static class GameLink
{
    /// <summary>The channel of links that go to one friend.</summary>
    private const int ToFriend = 3;

    /// <param name="key">What the page calls his number.</param>
    /// <param name="isForAll">All his friends see it, instead of one.</param>
    public static void Share(string key, bool isForAll)
    {
        var texts = StringTable.Instance;
        GlobalHallUIMgr.Instance.isShareUrl = true;
        NativeInterface.WeiXinShareUrl(
            $"{ServerSetting.Instance.Website_Original}/wechat/app?{key}={PlayerRole.Instance.RoleMe.GetGameID()}{(isForAll ? "" : $"&channelID={ToFriend}")}",
            texts.GetString("Share_Title"), texts.GetString("Share_Description"), isForAll);
    }
}
