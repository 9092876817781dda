using System.Numerics;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// Moves the chips after a result: the losers' go to the banker, he throws some on the areas that have won, and from
/// there all go to their owners.
/// </summary>
public sealed class Settlement(Chips chips)
{
    /// <summary>
    /// Owners of chips besides the VIP seats, which are 0 to 7: the player himself, and everybody else.
    /// </summary>
    public const int Player = 8;
    public const int Others = 9;

    private const float StepSeconds = 1 / 60f;
    private const float PauseSeconds = 1.2f;
    private const int ChipsPaidOut = 10;
    private const int ChipsForSeat = 5;

    /// <summary>From more chips than these on an area, each flies faster.</summary>
    private const int ManyChips = 30;

    private static readonly Vector2 m_ToBanker = new(-273, 304);
    private static readonly Vector2 m_FromBanker = new(-250, 327);

    private Stage m_Stage;

    /// <summary>Seconds until the next step.</summary>
    private float m_SecondsToStep;

    /// <summary>Index of the next chip in each area, or the number of chips that the banker has thrown.</summary>
    private int m_ChipsMoved;

    private enum Stage
    {
        None,
        Collect,
        PayOut,
        Share,
    }

    public bool IsRunning => m_Stage != Stage.None;

    public required Func<int, bool> IsWon { get; init; }

    /// <summary>Whether anybody has bet on an area.</summary>
    public required Func<int, bool> HasBets { get; init; }

    /// <summary>
    /// Returns who gets a chip: a VIP seat, <see cref="Player"/> or <see cref="Others"/>. Gets the area, the chip's
    /// index and the area's number of chips.
    /// </summary>
    public required Func<int, int, int, int> OwnerOf { get; init; }

    public required Func<int, Vector2> PlaceOf { get; init; }

    /// <summary>Called when all losing chips have been sent to the banker.</summary>
    public required Action Collected { get; init; }

    public required Action Done { get; init; }

    /// <summary>
    /// Returns who gets a chip of a winning area. The first five go to a VIP seat that has bet there, the rest of the
    /// first third to the player if he has bet there, and all others to <see cref="Others"/>.
    /// </summary>
    /// <param name="seat">The VIP seat, or -1 if none has bet there.</param>
    /// <param name="isMine">Whether the player has bet there.</param>
    public static int Owner(int chip, int count, int seat, bool isMine)
    {
        if (seat >= 0 && chip < ChipsForSeat)
            return seat;
        return isMine && chip < count / 3 ? Player : Others;
    }

    public void Begin() => EnterStage(Stage.Collect, StepSeconds);

    public void Stop() => m_Stage = Stage.None;

    /// <returns>True if chips have started to fly, for their sound.</returns>
    public bool Step(float seconds)
    {
        var isHeard = false;
        m_SecondsToStep -= seconds;
        while (m_SecondsToStep <= 0 && IsRunning)
        {
            isHeard |= Advance();
            m_SecondsToStep += StepSeconds;
        }
        return isHeard;
    }

    /// <summary>Takes the next step, and enters the next stage if this one is over.</summary>
    /// <returns>True if chips have started to fly.</returns>
    private bool Advance()
    {
        if (m_Stage == Stage.PayOut)
        {
            PayOut();
            return true;
        }
        // Two chips of each area at a time.
        var isFirstSent = SendChips();
        var isSecondSent = SendChips();
        if (isFirstSent || isSecondSent)
            return true;

        if (m_Stage == Stage.Share)
        {
            Stop();
            Done();
        }
        else
        {
            Collected();
            EnterStage(Stage.PayOut, PauseSeconds);
        }
        return false;
    }

    /// <summary>The banker throws a chip on each area that has won.</summary>
    private void PayOut()
    {
        for (var area = 0; area < RoleBrolla.Hands - 1; area++)
            if (IsWon(area) && HasBets(area))
                chips.Throw(area, m_FromBanker, m_ChipsMoved % 4, 0.3f);
        m_ChipsMoved++;
        if (m_ChipsMoved == ChipsPaidOut)
            EnterStage(Stage.Share, PauseSeconds);
    }

    /// <summary>
    /// Sends the next chip of each losing area to the banker, or that of each winning area to the player who gets it:
    /// several may share an area's chips. False if there was none left.
    /// </summary>
    private bool SendChips()
    {
        var toWinners = m_Stage == Stage.Share;
        var chip = m_ChipsMoved;
        var isSent = false;
        for (var area = 0; area < RoleBrolla.Hands - 1; area++)
        {
            var count = chips.CountOn(area);
            var movesNow = IsWon(area) == toWinners;
            var hasChipLeft = chip < count;
            if (!movesNow || !hasChipLeft || !HasBets(area))
                continue;
            var target = toWinners ? PlaceOfOwner(area, chip, count) : m_ToBanker;
            var seconds = count > ManyChips ? 0.3f : 0.5f;
            chips.SendAway(area, chip, target, seconds);
            isSent = true;
        }
        m_ChipsMoved++;
        return isSent;
    }

    /// <summary>Returns where a chip of a winning area flies.</summary>
    private Vector2 PlaceOfOwner(int area, int chip, int count)
    {
        var owner = OwnerOf(area, chip, count);
        return PlaceOf(owner);
    }

    private void EnterStage(Stage stage, float wait)
    {
        m_Stage = stage;
        m_SecondsToStep = wait;
        m_ChipsMoved = 0;
    }
}
