using Dorvane.Client.Config;

namespace Dorvane.Client.Platform;

/// <summary>
/// Notifications for players whose game is closed. The client downloads the list once, at the start, but doesn't show
/// them.
/// </summary>
public sealed class PushManager : Singleton<PushManager>
{
    public IReadOnlyList<PushNews> PushNewsList { get; private set; } = [];

    public void GlobalInit() =>
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/notice/pushnews",
            answer => PushNewsList = answer["data"].Each(ReadNews)
        );

    public void OnApplicationPause(bool paused) { }

    private static PushNews ReadNews(WebData news) =>
        new(news["Content"].Text, news["DelayTime"].To<int>(), news["Type"].To<int>());
}
