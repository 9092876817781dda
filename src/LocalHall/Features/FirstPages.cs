namespace Dorvane.LocalHall.Features;

/// <summary>Web pages that a client loads when it starts, and that belong to no other feature.</summary>
internal sealed class FirstPages : Feature
{
    public FirstPages(Hall hall) : base(hall)
    {
        // How the client finds its servers, the settings that all clients get, and the client's own IP address.
        OnPage("/api/normal/bestproxy", static _ => """{"prefix":"","enableTaijidun":"0","weixinLogon":"0","guest":"1","ShowMatchGuide":"1","exchangeEntity":"1","h5games":"1","minigamesSort":"4,0,8,1,2,7,5"}""");
        OnPage("/api/normal/getip", static call => call.From.ToString());

        // Empty replies for features that this hall doesn't have.
        OnPage("/api/normal/channel", static _ => "{}");
        OnPage("/api/normal/active", static _ => "{}");
        OnPage("/api/notice/pushnews", static _ => """{"data":[]}""");
        OnPage("/api/notice/maintian", static _ => "[]");
    }
}
