using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>Creates the records of new players, and gives them their first items.</summary>
internal sealed class NewPlayers(Hall hall) : Feature(hall)
{
    public const uint FirstUserID = 100_001;

    /// <summary>Beginning of the nickname of players who still have to choose one.</summary>
    public const string Nameless = "Guest";

    /// <summary>New players get one of the faces with an ID below this.</summary>
    private const int FirstFaces = 6;

    /// <summary>ID of the only female face among those that new players get.</summary>
    private const uint Mermaid = 1;

    private static readonly (string English, string Chinese)[] m_Moods =
    [
        ("Sunny", "阳光"), ("Lucky", "幸运"), ("Brave", "勇敢"), ("Happy", "快乐"), ("Swift", "飞快"), ("Jolly", "开心"),
        ("Golden", "金色"), ("Clever", "聪明"),
    ];

    private static readonly (string English, string Chinese)[] m_Animals =
    [
        ("Turtle", "海龟"), ("Marlin", "旗鱼"), ("Puffer", "河豚"), ("Dolphin", "海豚"), ("Seal", "海豹"), ("Crab", "螃蟹"),
        ("Manta", "鳐鱼"), ("Otter", "海獭"),
    ];

    private readonly Lazy<XElement> m_Table = new(() => GameTables.ReadSection(hall.Assets, "HallNewPlayer"));

    /// <summary>Creates a new player's record.</summary>
    /// <param name="userID">The player's ID, from <see cref="FirstUserID"/> on.</param>
    /// <param name="isNameless">True if the player has to choose his nickname himself.</param>
    public tagRoleInfo Make(uint userID, bool isNameless)
    {
        var number = userID - FirstUserID;
        var table = m_Table.Value;
        var nickName = isNameless ? $"{Nameless}{number}" : MakeUpName(number);
        var face = (uint)Hall.Chance.Next(FirstFaces);
        var role = new tagRoleInfo
        {
            dwUserID = userID,
            GameID = userID,
            NickName = nickName,
            wLevel = table.U16("Level", 1),
            dwFaceID = face,
            bGender = face == Mermaid,
            dwGlobeNum = table.U32("Globel", 0),
            dwCurrencyNum = table.U32("Currey", 0),
            dwMedalNum = table.U32("Medal", 0),
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
            IsShowIPAddress = true,
        };
        // Unlocks the first cannon rates: without any, no room lets the player in.
        var unlockedRates = table.U8("UnlockedRates", 0);
        for (var rate = 0u; rate < unlockedRates; rate++)
            int256Function.SetBitStates(role.RateValue, rate, true);
        return role;
    }

    /// <summary>Returns a nickname like "LuckyTurtle7", for the player with this number.</summary>
    private string MakeUpName(uint number)
    {
        var mood = Pick(m_Moods);
        var animal = Pick(m_Animals);
        var suffix = (number + 1) % 100;
        return $"{mood}{animal}{suffix}";

        string Pick((string English, string Chinese)[] words)
        {
            var (english, chinese) = words[Hall.Chance.Next(words.Length)];
            return Hall.SpeaksEnglish ? english : chinese;
        }
    }

    /// <summary>Gives a new player his first items. Packages are opened at once.</summary>
    public void Equip(Player player)
    {
        foreach (var thing in m_Table.Value.Elements("Item"))
        {
            var item = Hall.Config.m_ItemInfo.m_ItemMap[thing.U32("ItemID")];
            var sum = thing.U32("ItemSum");
            if (item.ItemTypeID != EItemType.IT_Package)
            {
                player.Give(item.ItemID, sum);
                continue;
            }
            var openPackages = Hall.Uses[EItemType.IT_Package];
            openPackages(player, item, sum);
        }
    }
}
