using Dorvane.Client.Net.Commands;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>Sample players for the games with a banker.</summary>
internal static class BankerGuests
{
    public static T Of<T>(int number)
        where T : BankerRoleInfo, new() =>
        new()
        {
            dwUserID = (uint)number,
            NickName = ((string[])["小鱼干", "Captain Joe", "深海里的猎人", "Wendy", "BlueMoon88", "海边的风"])[
                number % 6
            ],
            dwFaceID = (uint)(number % 24),
            GlobelSum = (uint)(number * 7_345_600 % 50_000_000),
            VipLevel = (byte)(number % 5),
        };
}
