using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The days of a month on which a player has signed in. The hall and the clients use the same calculation.
/// </summary>
/// <param name="Days">One bit for each day: bit 1 is the first of the month.</param>
/// <param name="Today">The day of the month. It changes with the daily update, not at midnight.</param>
public readonly record struct SignInMonth(uint Days, int Today)
{
    public int Signed => BitOperations.PopCount(Days);

    /// <summary>Number of days before today on which the player didn't sign in.</summary>
    public int Missed
    {
        get
        {
            // Today isn't missed yet.
            var daysDue = IsSigned(Today) ? Today : Today - 1;
            return Math.Max(0, daysDue - Signed);
        }
    }

    /// <summary>
    /// The latest day before today on which the player didn't sign in, which he can make up for next; 0 if there is
    /// none.
    /// </summary>
    public int LastMissed
    {
        get
        {
            var day = Today - 1;
            while (day > 0 && IsSigned(day))
                day--;
            return Math.Max(0, day);
        }
    }

    public static SignInMonth At(uint days, GameDay now) => new(days, now.Date.Day);

    public bool IsSigned(int day) => ((Days >> day) & 1) != 0;

    public SignInMonth Sign(int day) => this with { Days = Days | (1u << day) };
}
