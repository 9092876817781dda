namespace Dorvane.Client.Scene;

public enum CoinLook
{
    Gold,

    /// <summary>Used in contests.</summary>
    Star,

    /// <summary>From fish that carry red packets.</summary>
    Medal,
    Diamond,
}
