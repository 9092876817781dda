namespace Dorvane.Client.Scene;

/// <summary>When the own cannon fires, and what it does when it can't. It only wishes: a shot exists when the server has confirmed it.</summary>
public sealed class FireControl
{
    /// <summary>Each step of rapid fire that the player asked for makes the shots this much rarer again.</summary>
    private const float CrazySeconds = 0.025f;

    /// <summary>Between two hints that the gold has run out.</summary>
    private const float HintSeconds = 60;

    /// <summary>Between two requests for the cannon that everybody has. The link carries one command after the other.</summary>
    private const float AskSeconds = 1;

    private float m_SinceShot;
    private float m_NextHint;
    private float m_NextAsk;

    public enum Wish
    {
        None,
        Shoot,
        LowerRate,

        /// <summary>Tell the player that his gold has run out.</summary>
        HintAtGold,

        /// <summary>He does not own this cannon: take the plain one.</summary>
        PlainCannon,
    }

    /// <summary>What the player's fingers and windows do.</summary>
    /// <param name="IsOnWidget">The finger pressed a button, not the sea.</param>
    /// <param name="HasPopUp">It stops the finger's fire, but not the automatic one.</param>
    public readonly record struct Hands(bool IsTouching, bool IsAuto, bool IsOnWidget, bool HasPopUp)
    {
        public bool HoldsTrigger => (IsAuto || IsTouching && !HasPopUp) && !IsOnWidget;
    }

    /// <param name="IsUsable">Its kind and its rate may be fired.</param>
    /// <param name="Interval">Seconds between two shots.</param>
    /// <param name="CrazyAsked">The multiple of rapid fire that the player asked for last.</param>
    public readonly record struct Gun(bool IsUsable, bool IsOwned, float Interval, byte CrazyAsked, byte Rate);

    /// <summary>The seat fired: the next shot waits its full time from now.</summary>
    public void Fired() => m_SinceShot = 0;

    /// <param name="rate">The one to ask for, where the rate has to be lowered.</param>
    public Wish Step(float delta, in Hands hands, in Gun gun, in ShotPrice price, uint gold, out byte rate)
    {
        rate = gun.Rate;
        m_SinceShot += delta;
        m_NextHint -= delta;
        m_NextAsk -= delta;
        if (!hands.HoldsTrigger)
            return Wish.None;
        if (!gun.IsUsable)
            return !gun.IsOwned && IsDue(ref m_NextAsk, AskSeconds) ? Wish.PlainCannon : Wish.None;
        if (m_SinceShot < gun.Interval + (gun.CrazyAsked - 1) * CrazySeconds)
            return Wish.None;

        m_SinceShot = 0;
        if (gold >= price.At(gun.Rate) * price.Crazy)
            return Wish.Shoot;
        if (price.Lower(gun.Rate, gold) is { } lower)
        {
            rate = lower;
            return Wish.LowerRate;
        }
        return IsDue(ref m_NextHint, HintSeconds) ? Wish.HintAtGold : Wish.None;
    }

    private static bool IsDue(ref float wait, float again)
    {
        if (wait > 0)
            return false;
        wait = again;
        return true;
    }
}
