namespace Dorvane.LocalHall.Features;

/// <summary>
/// Web pages that a client loads when it starts or when a player logs on, and that belong to no other feature.
/// </summary>
internal sealed class FirstPages : Feature
{
    public FirstPages(Hall hall)
        : base(hall)
    {
        // How the client finds its servers, the settings that all clients get, and the client's own IP address.
        OnPage("/api/normal/bestproxy", static _ =>
            """{"prefix":"","enableTaijidun":"0","weixinLogon":"0","guest":"1","ShowMatchGuide":"1","exchangeEntity":"1","h5games":"1","minigamesSort":"4,0,8,1,2,7,5"}"""
        );
        OnPage("/api/normal/getip", static call => call.From.ToString());

        // Empty replies: this hall ignores reports of log-ons and new accounts, and has no notifications or maintenance
        // notices.
        OnPage("/api/normal/channel", static _ => "{}");
        OnPage("/api/normal/active", static _ => "{}");
        OnPage("/api/notice/pushnews", static _ => """{"data":[]}""");
        OnPage("/api/notice/maintian", static _ => "[]");
    }
}
