using Dorvane.Client.Config;

namespace Dorvane.Client.Platform;

/// <summary>News that would reach the player while the game is closed. They are asked for once and kept; no device here shows any.</summary>
public sealed class PushManager : Singleton<PushManager>
{
    public IReadOnlyList<PushNews> PushNewsList { get; private set; } = [];

    public void GlobalInit() => WebCall.Ask(RunningClient.Current.Stage.World, $"/api/notice/pushnews", answer =>
        PushNewsList = answer["data"].Each(static news => new PushNews(news["Content"].Text, news["DelayTime"].To<int>(), news["Type"].To<int>())));

    public void OnApplicationPause(bool paused)
    {
    }
}
