using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>On which days of a month a player has signed in. He and the hall count alike.</summary>
/// <param name="Days">A bit for each day, by its number.</param>
/// <param name="Today">The day of the month. Until the daily update it is still yesterday.</param>
public readonly record struct SignInMonth(uint Days, int Today)
{
    public int Signed => BitOperations.PopCount(Days);

    public int Missed => Math.Max(0, Today - Signed - (IsSigned(Today) ? 0 : 1));

    /// <summary>The one that can be made up for next; 0 for none.</summary>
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

    public bool IsSigned(int day) => (Days >> day & 1) != 0;

    public SignInMonth Sign(int day) => this with { Days = Days | 1u << day };
}
