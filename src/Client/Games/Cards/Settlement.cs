using System.Numerics;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// How the chips go round after a result: those of the losers to the banker, from him to the areas that have won, and from there to whom they belong.
/// </summary>
public sealed class Settlement(Chips chips)
{
    /// <summary>Where chips go to beyond the VIP seats.</summary>
    public const int Player = 8, Others = 9;

    private const float StepSeconds = 1 / 60f, Pause = 1.2f;
    private const int PayOuts = 10, SeatShare = 5, Crowd = 30;

    private static readonly Vector2 m_ToBanker = new(-273, 304), m_FromBanker = new(-250, 327);

    private Stage m_Stage;
    private float m_Wait;
    private int m_Chip;

    private enum Stage
    {
        None,
        Collect,
        PayOut,
        Share,
    }

    public bool IsRunning => m_Stage != Stage.None;

    public required Func<int, bool> IsWon { get; init; }

    /// <summary>Somebody has bet on an area.</summary>
    public required Func<int, bool> HasBets { get; init; }

    /// <summary>Who gets an area's chip, of so many: a VIP seat, the player or the others.</summary>
    public required Func<int, int, int, int> OwnerOf { get; init; }

    public required Func<int, Vector2> PlaceOf { get; init; }

    /// <summary>The losers' chips are at the banker's.</summary>
    public required Action Collected { get; init; }

    public required Action Done { get; init; }

    /// <summary>Whose a winning area's chip is. The first five go to a seat that has bet there, then a third of all to the player if he has.</summary>
    /// <param name="seat">The last such seat, or -1.</param>
    public static int Owner(int chip, int count, int seat, bool isMine) => chip < SeatShare && seat >= 0 ? seat : isMine && chip < count / 3 ? Player : Others;

    public void Begin() => (m_Stage, m_Wait, m_Chip) = (Stage.Collect, StepSeconds, 0);

    public void Stop() => m_Stage = Stage.None;

    /// <returns>True when chips have left.</returns>
    public bool Step(float seconds)
    {
        var isHeard = false;
        for (m_Wait -= seconds; m_Wait <= 0 && IsRunning; m_Wait += StepSeconds)
            isHeard |= Go();
        return isHeard;
    }

    private static float Seconds(int count) => count > Crowd ? 0.3f : 0.5f;

    private bool Go()
    {
        if (m_Stage == Stage.PayOut)
        {
            for (var area = 0; area < RoleBrolla.Hands - 1; area++)
                if (IsWon(area) && HasBets(area))
                    chips.Throw(area, m_FromBanker, m_Chip % 4, 0.3f);
            if (++m_Chip == PayOuts)
                Next(Stage.Share);
            return true;
        }

        var (isWinners, moved) = (m_Stage == Stage.Share, false);
        for (var pass = 0; pass < 2; pass++, m_Chip++)
            for (var area = 0; area < RoleBrolla.Hands - 1; area++)
            {
                var count = chips.Count(area);
                if (IsWon(area) != isWinners || m_Chip >= count || !HasBets(area))
                    continue;
                chips.Send(area, m_Chip, isWinners ? PlaceOf(OwnerOf(area, m_Chip, count)) : m_ToBanker, Seconds(count));
                moved = true;
            }
        if (moved)
            return true;
        if (isWinners)
        {
            Stop();
            Done();
        }
        else
        {
            Collected();
            Next(Stage.PayOut);
        }
        return false;
    }

    private void Next(Stage stage) => (m_Stage, m_Wait, m_Chip) = (stage, Pause, 0);
}
