/*
 * Fills the lobby's offers and marks first and enters the lobby last, so that they are there when
 * it is built.
 */
using Dorvane.Client.Player;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Buttons : Sample
{
    /// <summary>The lobby with all buttons for offers, two of them marked as new.</summary>
    public Buttons() => Scene("LobbyOffers", Show);

    private static void Show()
    {
        // Takes one activity for each value of the enum, so a type added there appears in the
        // picture without a change here.
        SiteNews.Instance.ActivityList = [.. Enum.GetValues<WebActivityType>().Select(Activity)];
        GlobalHallUIMgr.Instance.HallButtons["Funds"] = static () => new(IsNew: true, CountDown: "3d 12:40");
        GlobalHallUIMgr.Instance.HallButtons["MonthCard"] = static () => new(IsNew: true);
        Lobby.Enter(null);
    }

    private static SActivityInfo Activity(WebActivityType type)
    {
        var title = type == WebActivityType.Gift ? "新年礼包" : "Weekend sale";
        return new(default, default, title, "", "", false, 0, type);
    }
}
