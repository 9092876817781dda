namespace Dorvane.LocalHall.Features;

/// <summary>What clients ask the web site as soon as they start. A page of a feature that isn't built yet has nothing to show; the feature that answers it takes it over.</summary>
internal sealed class FirstPages : Feature
{
    private const string Nothing = """{"data":[]}""";

    public FirstPages(Hall hall) : base(hall)
    {
        // How the client finds its servers, and the settings that all clients get.
        OnPage("/api/normal/bestproxy", static _ => """{"prefix":"","enableTaijidun":"0","weixinLogon":"0","guest":"1","ShowMatchGuide":"1","exchangeEntity":"1","h5games":"1","minigamesSort":"4,0,8,1,2,7,5"}""");
        OnPage("/api/normal/getip", static call => call.From.ToString());

        foreach (var (path, text) in ((string, string)[])
        [
            ("/api/normal/channel", "{}"),
            ("/api/normal/active", "{}"),
            ("/api/notice/pushnews", Nothing),
            ("/api/notice/horselamp", Nothing),
            ("/api/notice/maintian", "[]"),
        ])
            hall.Meanwhile(path, text);
    }
}
