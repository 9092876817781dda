/*
 * Derives a player's fields from one number, so that the same number gives the same player each
 * time.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>Sample players for the games with a banker.</summary>
internal static class BankerGuests
{
    private static readonly string[] m_Names =
        ["小鱼干", "Captain Joe", "深海里的猎人", "Wendy", "BlueMoon88", "海边的风"];

    /// <summary>
    /// The sum wraps at 50 million: guest 11 gets 80,801,600 - 50,000,000 = 30,801,600.
    /// </summary>
    public static T Of<T>(int number)
        where T : BankerRoleInfo, new() =>
        new()
        {
            dwUserID = (uint)number,
            NickName = m_Names[number % m_Names.Length],
            dwFaceID = (uint)(number % 24),
            GlobelSum = (uint)(number * 7_345_600 % 50_000_000),
            VipLevel = (byte)(number % 5),
        };
}
