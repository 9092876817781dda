/*
 * Draws the rolling news bar alone, over the lobby and over a fish room. The screen beneath is
 * built first; Roll then gives a bar one win message and moves it on.
 */
using Dorvane.Client.Lobby.Notices;
using Dorvane.Client.Player;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Notices : Sample
{
    private static readonly PlayerHasWon m_Win = new("深海里的猎人", 1, "", 1_286_500, 21);

    public Notices()
    {
        Prepare<GlobalNotice>(_ => Play());
        Fill<GlobalNotice>(static bar => Roll(bar, 3));
        Scene("LobbyNews", () =>
        {
            Lobby.Enter(null);
            Roll(new(), 4);
        });
        Scene("RoomNews", () =>
        {
            FishRoom.ShowSeats();
            Roll(new(), 4);
        });
    }

    private static void Roll(GlobalNotice bar, float seconds)
    {
        // The win must yield a text, since Value throws on null.
        bar.ShowNotice(new() { StrNotic = new WinNews(new(1)).Tell(m_Win)!.Value.Text });
        bar.Update(seconds);
    }
}
