using Dorvane.Client.Player;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Buttons : Sample
{
    /// <summary>The lobby with all buttons for offers, two of them marked as new.</summary>
    public Buttons() => Scene("LobbyOffers", () =>
        {
            SiteNews.Instance.ActivityList =
            [
                .. Enum.GetValues<WebActivityType>()
                    .Select(static type => new SActivityInfo(
                        default,
                        default,
                        type == WebActivityType.Gift ? "新年礼包" : "Weekend sale",
                        "",
                        "",
                        false,
                        0,
                        type
                    )),
            ];
            GlobalHallUIMgr.Instance.HallButtons["Funds"] = static () => new(IsNew: true, CountDown: "3d 12:40");
            GlobalHallUIMgr.Instance.HallButtons["MonthCard"] = static () => new(IsNew: true);
            Lobby.Enter(null);
        });
}
