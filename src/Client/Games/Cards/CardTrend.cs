using Dorvane.Client.Games.Banker;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// Wins and losses of the areas in the last eight rounds, the newest on the right. A round's end doesn't update them:
/// the cards have to show the result first.
/// </summary>
public sealed class CardTrend : BankerSheet
{
    private const int Areas = 4;

    [At("Rounds/Round{0}", BankerGameLog.Most)] private readonly Node[] m_Rounds = null!;

    public CardTrend(BankerWnd window, Node node, PushButton opener)
        : base(window, node, opener) =>
        Hear<tagBankerStatesChange>(_ =>
        {
            if (Table.TableStates == TableStates.Begin)
                Show();
        });

    public override void Show()
    {
        var log = Table.TableGameLog;
        // The latest round is in the last column. If there are fewer rounds, the first columns are empty.
        var emptyColumns = BankerGameLog.Most - log.Count;
        for (var round = 0; round < m_Rounds.Length; round++)
        {
            var isPlayed = round >= emptyColumns;
            m_Rounds[round].Shown = isPlayed;
            // One bit for each area: 1 if it has lost.
            var losses = isPlayed ? log[round - emptyColumns] : 0;
            for (var area = 0; area < Areas; area++)
            {
                var isLost = ((losses >> area) & 1) != 0;
                m_Rounds[round][area].Need<Sprite>().Name = isLost ? "Cards/Fail" : "Cards/Win";
            }
        }
    }
}
