using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>What a player begins with.</summary>
internal static class NewPlayers
{
    public const uint FirstUserID = 100_001;

    /// <summary>So those are called who still have to choose a name.</summary>
    public const string Nameless = "Guest";

    /// <summary>The rates of the first cannon: without them no room lets him in.</summary>
    private const byte FirstRates = 0b1111;

    private static readonly (string English, string Chinese)[] m_Moods =
        [("Sunny", "阳光"), ("Lucky", "幸运"), ("Brave", "勇敢"), ("Happy", "快乐"), ("Swift", "飞快"), ("Jolly", "开心"), ("Golden", "金色"), ("Clever", "聪明")];

    private static readonly (string English, string Chinese)[] m_Animals =
        [("Turtle", "海龟"), ("Marlin", "旗鱼"), ("Puffer", "河豚"), ("Dolphin", "海豚"), ("Seal", "海豹"), ("Crab", "螃蟹"), ("Manta", "鳐鱼"), ("Otter", "海獭")];

    /// <param name="userID">His number. The first player's is the lowest.</param>
    /// <param name="isNameless">He has to choose a name himself.</param>
    public static tagRoleInfo Make(uint userID, Random chance, bool isNameless, bool isEnglish)
    {
        var number = userID - FirstUserID;
        var role = new tagRoleInfo
        {
            dwUserID = userID,
            GameID = userID,
            NickName = isNameless ? Nameless + number : Pick(m_Moods) + Pick(m_Animals) + (number + 1) % 100,
            wLevel = 1,
            dwFaceID = (uint)chance.Next(6),
            dwGlobeNum = 20_000,
            dwCurrencyNum = 100,
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
            IsShowIPAddress = true,
        };
        role.RateValue.Value[0] = FirstRates;
        return role;

        string Pick((string English, string Chinese)[] words)
        {
            var (english, chinese) = words[chance.Next(words.Length)];
            return isEnglish ? english : chinese;
        }
    }
}
