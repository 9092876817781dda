using System.Numerics;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Cards;

/// <summary>The show after the bets: the cards are dealt and revealed, and the chips move to the winners.</summary>
public sealed partial class GameBrollaUI
{
    private static readonly Vector2 m_OwnChipTarget = new(-451, -306);
    private static readonly Vector2 m_CrowdChipTarget = new(580, -379);

    /// <summary>Where the gain of each VIP seat appears: beside the player's picture, towards the table.</summary>
    private static readonly Vector2[] m_SeatGains =
    [
        new(-404, 229), new(-452, 89), new(-452, -39), new(-430, -167),
        new(404, 229), new(452, 89), new(452, -39), new(430, -167),
    ];

    private readonly CardShow m_Show = new();
    private readonly long[] m_Won = new long[Areas];

    /// <summary>Who was on each VIP seat when the round ended; 0 for an empty one.</summary>
    private readonly uint[] m_SeatedUsers = new uint[RoleBanker.Places];

    /// <summary>
    /// For each VIP seat, the other player who has bet from it in this round, and the areas that he has bet on: one bit
    /// for each.
    /// </summary>
    private readonly (uint User, int Areas)[] m_SeatBets = new (uint, int)[RoleBanker.Places];

    private Settlement m_Settlement = null!;
    private BankerChair m_Chair = null!;
    private Lamps m_Lamps = null!;

    /// <summary>The winners have got their chips, so the players' new gold may be shown.</summary>
    private bool m_AreWinnersPaid;

    public override bool HidesNewGold => m_Show.IsRunning && !m_AreWinnersPaid;

    public override bool HidesNewBanker => m_Show.IsRunning;

    private void CreateShow()
    {
        m_Show.Stop();
        Array.Clear(m_SeatBets);
        m_Settlement = new(m_Pile)
        {
            IsWon = Table.IsWon,
            HasBets = area => m_ShownTotals[area] > 0,
            OwnerOf = ChipOwner,
            PlaceOf = ChipTarget,
            Collected = OnCollected,
            Done = OnWinnersPaid,
        };
    }

    private int ChipOwner(int area, int chip, int count)
    {
        var seat = LastSeatOn(area);
        var isMine = OwnBets[area] > 0;
        return Settlement.Owner(chip, count, seat, isMine);
    }

    private static Vector2 ChipTarget(int owner) =>
        owner switch
        {
            Settlement.Player => m_OwnChipTarget,
            Settlement.Others => m_CrowdChipTarget,
            _ => m_SeatPlaces[owner],
        };

    /// <summary>
    /// From now on, a player without bets sees how long the next round is away. Others still wait for their result.
    /// </summary>
    private void OnCollected()
    {
        if (OwnSum == 0)
            m_WaitsFor = "BrollaWaitNext";
    }

    private void OnWinnersPaid()
    {
        m_AreWinnersPaid = true;
        ShowAll();
    }

    private void EndRound()
    {
        m_Betting.Stop();
        m_Press.End();
        m_Streams.Stop();
        m_Waiting.Begin(Table.Config.EndWriteSec);
        // The clock stays empty until the show has reached the chips.
        m_WaitsFor = "";
        m_AreWinnersPaid = false;
        // Reveal fills m_Won, hand by hand. ShowGains needs to know who sat where at the end of the round.
        Array.Clear(m_Won);
        RememberSeatedUsers();
        ShowTotals(isThrown: false);
        m_Show.Begin(Deal, Reveal, Collect, ShowGains);
        AllowChips();
    }

    private void RememberSeatedUsers()
    {
        for (var seat = 0; seat < m_SeatedUsers.Length; seat++)
            m_SeatedUsers[seat] = Table.TableVipSeatInfo[seat].dwUserID;
    }

    private void StepShow(float delta)
    {
        m_Show.Step(delta);
        if (m_Settlement.Step(delta))
            PlaySound(OrdianryMusic.m_Brolla17);
    }

    /// <summary>Ends the show when the next round begins: the rest would play over that round.</summary>
    private void StopShow()
    {
        m_Show.Stop();
        m_Settlement.Stop();
        m_Lamps.Rest();
        m_WaitsFor = "";
    }

    private CardHand HandOf(int hand) => hand == 0 ? m_BankerHand : m_Areas[hand - 1].Hand;

    private ReadOnlySpan<byte> CardsOf(int hand) =>
        Table.BrandArray.AsSpan(hand * RoleBrolla.HandCards, RoleBrolla.HandCards);

    private void Deal(int hand, int place)
    {
        HandOf(hand).Deal(CardsOf(hand), place);
        PlaySound(OrdianryMusic.m_Brolla16);
    }

    private int LevelOf(int hand) => Table.BrandResult[hand] >> 8;

    private void Reveal(int hand)
    {
        var level = LevelOf(hand);
        m_Lamps.LeanTo(HandOf(hand).Place);
        HandOf(hand).Reveal(CardsOf(hand), level);
        if (SoundOf(level) is { } sound)
            PlaySound(sound);
        if (hand > 0)
            ShowResult(hand - 1);
    }

    /// <summary>Sound for the level of a revealed hand; null for an unknown level.</summary>
    public static OrdianryMusic? SoundOf(int level) =>
        level switch
        {
            1 => OrdianryMusic.m_Brolla20,
            >= 2 and <= 14 => OrdianryMusic.m_Brolla1 + level - 2,
            _ => null,
        };

    private void Collect()
    {
        m_Lamps.Rest();
        m_Settlement.Begin();
    }

    private void ShowResult(int area)
    {
        const int bankerHand = 0;
        var areaHand = area + 1;
        var isWon = Table.IsWon(area);
        // The hand that has won decides the rate, also that of a loss.
        var winningHand = isWon ? areaHand : bankerHand;
        var rate = Table.Config.GetRateByBrandValue(Table.BrandResult[winningHand]);
        var gain = OwnBets[area] * (long)rate;
        m_Won[area] = isWon ? gain : -gain;
        m_Areas[area].Hand.ShowGain(m_Won[area], rate, mayBet: !Table.IsBanker);
        // Between equal levels, the highest card decides.
        if (LevelOf(areaHand) == LevelOf(bankerHand))
        {
            MarkHighest(bankerHand);
            MarkHighest(areaHand);
        }
        m_Areas[area].IsWon = isWon;
    }

    private void MarkHighest(int hand)
    {
        var highestCard = Table.BrandResult[hand] & 0xff;
        HandOf(hand).Highlight(CardsOf(hand), highestCard);
    }

    /// <summary>
    /// Shows all hands with their results at once, for a player who enters when betting is already closed.
    /// </summary>
    private void ShowHands()
    {
        for (var hand = 0; hand < RoleBrolla.Hands; hand++)
            HandOf(hand).ShowAtOnce(CardsOf(hand), LevelOf(hand));
        for (var area = 0; area < Areas; area++)
            ShowResult(area);
    }

    private void ShowOwnGain(long gain)
    {
        if (gain != 0)
            m_OwnGains.Show(gain, new(0, 50), seconds: 4);
        if (gain > 0)
            Celebrate();
    }

    private void ShowGains()
    {
        ShowOwnGain(m_Won.Sum());
        for (var seat = 0; seat < m_SeatedUsers.Length; seat++)
            ShowSeatGain(seat);
        if (OwnSum > 0)
            m_WaitsFor = "BrollaRest";
        m_AreWinnersPaid = true;
        ShowAll();
        m_Chair.Show(tellsGain: true);
    }

    /// <summary>
    /// Shows what another player on a VIP seat has won or lost, if he still sits there.
    /// </summary>
    private void ShowSeatGain(int seat)
    {
        var user = m_SeatedUsers[seat];
        var isOtherPlayer = user != 0 && user != Me.GetUserID();
        var isStillThere = user == Table.TableVipSeatInfo[seat].dwUserID;
        if (!isOtherPlayer || !isStillThere)
            return;
        // Adds the table fee again: the hall has deducted it from ResultScore, but it wasn't lost at cards.
        var hasBet = Table.ResultScore[seat] != 0;
        if (hasBet)
            m_Gains.Show(Table.ResultScore[seat] + Table.Config.TableFee, m_SeatGains[seat]);
    }

    /// <summary>Celebrates a win of the player: his picture is lit up, and coins ring.</summary>
    private void Celebrate()
    {
        PlaySound(OrdianryMusic.m_GoldJump);
        m_Shine.Shown = true;
        Speakers.Instance.Join(Speaker.Win, m_Shine);
        m_Shine.Stage!.Motions.Alpha(m_Shine, 1, 0, 3, new(Ease.In, Done: Hide));

        void Hide() => m_Shine.Shown = false;
    }

    /// <summary>
    /// The highest index of a VIP seat from which another player, who still sits there, has bet on an area; -1 if there
    /// is none.
    /// </summary>
    private int LastSeatOn(int area)
    {
        for (var seat = m_SeatBets.Length - 1; seat >= 0; seat--)
        {
            var (user, areas) = m_SeatBets[seat];
            var hasBet = ((areas >> area) & 1) != 0;
            if (hasBet && user == Table.TableVipSeatInfo[seat].dwUserID)
                return seat;
        }
        return -1;
    }
}
