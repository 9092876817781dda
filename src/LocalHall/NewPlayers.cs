using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>What a player begins with.</summary>
internal static class NewPlayers
{
    private const uint FirstUserID = 100_001;

    /// <summary>The rates of the first cannon: without them no room lets him in.</summary>
    private const byte FirstRates = 0b1111;

    private static readonly string[] m_Moods = ["Sunny", "Lucky", "Brave", "Happy", "Swift", "Jolly", "Golden", "Clever"];
    private static readonly string[] m_Animals = ["Turtle", "Marlin", "Puffer", "Dolphin", "Seal", "Crab", "Manta", "Otter"];

    /// <param name="number">How many were there before him.</param>
    /// <param name="isNameless">He has to choose a name himself.</param>
    public static tagRoleInfo Make(int number, Random chance, bool isNameless)
    {
        var role = new tagRoleInfo
        {
            dwUserID = FirstUserID + (uint)number,
            GameID = FirstUserID + (uint)number,
            NickName = isNameless ? "Guest" + number : Pick(m_Moods, chance) + Pick(m_Animals, chance) + (number + 1) % 100,
            wLevel = 1,
            dwFaceID = (uint)chance.Next(6),
            dwGlobeNum = 20_000,
            dwCurrencyNum = 100,
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
            IsShowIPAddress = true,
        };
        role.RateValue.Value[0] = FirstRates;
        return role;
    }

    private static string Pick(string[] words, Random chance) => words[chance.Next(words.Length)];
}
