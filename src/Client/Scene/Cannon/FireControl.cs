namespace Dorvane.Client.Scene;

/// <summary>
/// Decides when the player's own cannon fires, and what happens if it can't. The result is only a request: a bullet
/// exists when the hall has confirmed the shot.
/// </summary>
public sealed class FireControl
{
    /// <summary>
    /// Seconds added to the interval between shots for each unit of the requested rapid-fire multiple above 1: twice
    /// for 3, four times for 5.
    /// </summary>
    private const float CrazySeconds = 0.025f;

    /// <summary>Least time between two hints that the player's gold has run out.</summary>
    private const float HintSeconds = 60;

    /// <summary>
    /// Least time between two requests for the basic cannon, so that they don't fill the queue of commands to the hall.
    /// </summary>
    private const float AskSeconds = 1;

    private float m_SinceShot;
    private float m_UntilHint;
    private float m_UntilAsk;

    public enum Wish
    {
        None,
        Shoot,
        LowerRate,

        /// <summary>Tell the player that his gold has run out.</summary>
        HintAtGold,

        /// <summary>Change to the basic cannon, which everybody has, because the player doesn't own this one.</summary>
        PlainCannon,
    }

    /// <summary>What the player is doing.</summary>
    /// <param name="IsOnWidget">True while he presses a window's widget instead of the sea.</param>
    /// <param name="HasPopUp">True while a pop-up window is open. It stops shots by touch, but not automatic
    /// fire.</param>
    public readonly record struct Hands(bool IsTouching, bool IsAuto, bool IsOnWidget, bool HasPopUp)
    {
        public bool HoldsTrigger => (IsAuto || (IsTouching && !HasPopUp)) && !IsOnWidget;
    }

    /// <summary>The state of the player's cannon.</summary>
    /// <param name="IsUsable">True if the player may fire this cannon at this rate.</param>
    /// <param name="Interval">Seconds between two shots.</param>
    /// <param name="CrazyAsked">The multiple of rapid fire that the player asked for last.</param>
    public readonly record struct Gun(bool IsUsable, bool IsOwned, float Interval, byte CrazyAsked, byte Rate);

    /// <summary>Restarts the wait for the next shot, when the hall has confirmed one.</summary>
    public void Fired() => m_SinceShot = 0;

    /// <summary>Decides what the cannon does in this frame.</summary>
    /// <param name="rate">The rate to ask for if the result is <see cref="Wish.LowerRate"/>, otherwise the current
    /// one.</param>
    public Wish Step(float delta, in Hands hands, in Gun gun, in ShotPrice price, uint gold, out byte rate)
    {
        rate = gun.Rate;
        m_SinceShot += delta;
        m_UntilHint -= delta;
        m_UntilAsk -= delta;
        if (!hands.HoldsTrigger)
            return Wish.None;

        if (!gun.IsUsable)
        {
            // The player owns the cannon, so only its rate is locked.
            if (gun.IsOwned)
                return Wish.None;

            if (TryRestart(ref m_UntilAsk, AskSeconds))
                return Wish.PlainCannon;

            return Wish.None;
        }

        // Rapid fire is faster all the same: its shorter interval is already in gun.Interval, and this addition takes
        // back only a part of the gain.
        var crazyDelay = (gun.CrazyAsked - 1) * CrazySeconds;
        var interval = gun.Interval + crazyDelay;
        if (m_SinceShot < interval)
            return Wish.None;

        m_SinceShot = 0;
        var needed = price.PriceAt(gun.Rate) * price.Crazy;
        if (gold >= needed)
            return Wish.Shoot;

        if (price.AffordableBelow(gun.Rate, gold) is { } lower)
        {
            rate = lower;
            return Wish.LowerRate;
        }

        if (TryRestart(ref m_UntilHint, HintSeconds))
            return Wish.HintAtGold;

        return Wish.None;
    }

    /// <summary>Starts a wait again if it is over; otherwise returns false.</summary>
    private static bool TryRestart(ref float wait, float seconds)
    {
        if (wait > 0)
            return false;

        wait = seconds;
        return true;
    }
}
