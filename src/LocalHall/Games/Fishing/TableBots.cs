using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The bots at one table. Some are there from the beginning, others come and go.</summary>
internal sealed class TableBots(
    FishTable table,
    TableRules rules,
    Random chance,
    TableSwitches switches,
    bool isEnglish
)
{
    /// <summary>The lowest user ID of these bots, above those of all players.</summary>
    private const int FirstUserID = 8_000_000;

    private const int FirstBots = 2;
    private const int GiftKinds = 5;

    /// <summary>The bots' names, in pairs of a Chinese and an English one.</summary>
    private static readonly string[] m_Names =
    [
        "小鱼干", "Captain Joe", "阿明", "Wendy", "钓鱼的老王", "BlueMoon88", "海边的风", "Marco", "糖醋鱼", "SaltyDog", "今天不加班", "Nina",
        "大海捞金", "Old Ben", "柠檬不酸", "Luna_7", "胖虎他哥", "RiverKing", "一炮一个", "Tomas", "夜猫子", "Sophie", "隔壁小李", "CoralReef",
        "摸鱼冠军", "Kiki", "老船长", "Jack1987", "星星点灯", "Pepper", "半糖去冰", "Hugo", "爱笑的猫", "MissPearl", "北海道的雪", "DeepDiver",
    ];

    private readonly string[] m_Order = [.. Shuffle(chance).Where(name => char.IsAscii(name[0]) == isEnglish)];
    private float m_SecondsToNext;

    /// <summary>Number of the bot that came last. Its user ID and its name depend on it.</summary>
    private int m_LastNumber = chance.Next(1000) * 100;

    /// <summary>A random bot's name in the player's language.</summary>
    public static string AnyName(Random chance, bool isEnglish)
    {
        var names = Array.FindAll(m_Names, name => char.IsAscii(name[0]) == isEnglish);
        return names[chance.Next(names.Length)];
    }

    /// <summary>
    /// The name for a stored ranking's row. That of a bot is returned in the player's language, which he may have
    /// changed since. Players' names stay as they are, and so do names that aren't in the list.
    /// </summary>
    /// <param name="userID">0 for a bot.</param>
    public static string RankedName(uint userID, string name, bool isEnglish)
    {
        var isBot = userID == 0;
        if (!isBot || char.IsAscii(name[0]) == isEnglish)
            return name;
        var index = Array.IndexOf(m_Names, name);
        // An index and its pair's other one differ only in the last bit.
        return index < 0 ? name : m_Names[index ^ 1];
    }

    /// <summary>Seats the first bots, so that the first player finds somebody there.</summary>
    public void Begin()
    {
        for (var i = 0; i < Math.Min(FirstBots, switches.MostBots); i++)
            SeatNewBot();
        m_SecondsToNext = chance.Next(3, 15);
    }

    public void Step(float seconds)
    {
        var bots = 0;
        foreach (var sitter in table.Sitters)
        {
            if (sitter.Bot is not { } bot)
                continue;
            var isSurplus = bots >= switches.MostBots;
            if (isSurplus)
            {
                table.Leave(sitter);
                continue;
            }
            var isStaying = bot.Play(sitter, seconds);
            if (isStaying)
                bots++;
            else
                table.Leave(sitter);
        }
        if (bots >= switches.MostBots)
            return;

        m_SecondsToNext -= seconds;
        if (m_SecondsToNext > 0)
            return;
        m_SecondsToNext = chance.Next(4, 25);
        SeatNewBot();
    }

    /// <summary>
    /// After a great catch, sometimes lets another bot throw a gift at the lucky one, such as a rose or a stink bomb.
    /// </summary>
    public void Cheer(Sitter lucky, Fish fish)
    {
        var isGreat = fish.Gold >= rules.Fish.BossFishRateShowCoinEffect;
        if (!isGreat)
            return;
        Sitter[] others = [.. table.Sitters.Where(sitter => sitter.Bot is not null && sitter != lucky)];
        if (others.Length == 0)
            return;

        var isThrowing = chance.Next(3) == 0;
        if (!isThrowing)
            return;
        var giver = others[chance.Next(others.Length)];
        var gift = (byte)chance.Next(GiftKinds);
        table.ThrowGift(giver, lucky, gift);
    }

    private static string[] Shuffle(Random chance)
    {
        string[] names = [.. m_Names];
        chance.Shuffle(names);
        return names;
    }

    private void SeatNewBot()
    {
        if (table.FreeSeat() is not { } seat)
            return;
        m_LastNumber++;
        var name = m_Order[m_LastNumber % m_Order.Length];
        // The name is the seed of the bot's looks and level and, roughly, of its wealth, so that players recognise it.
        var seed = Array.IndexOf(m_Names, name);
        var nature = new Random(seed);
        var role = CreateRole((uint)(FirstUserID + m_LastNumber), name, nature);

        // Everybody has the first cannon, and few have the last.
        var cannonCount = Math.Min(nature.Next(1, 6), nature.Next(1, 6));
        var cannons = 0u;
        for (var cannon = 0; cannon < cannonCount; cannon++)
            cannons |= Sitter.BitOf(cannon);
        var bot = new Bot(table, rules, chance);
        var firstCannon = (byte)chance.Next(cannonCount);
        var purse = table.Contest?.Enter(role);
        var sitter = new Sitter(seat, role, cannons)
        {
            Bot = bot,
            Cannon = firstCannon,
            Contest = purse,
        };
        table.Sit(sitter);
    }

    /// <param name="nature">Draws the same numbers each time that a bot of this name comes.</param>
    private tagRoleInfo CreateRole(uint userID, string name, Random nature)
    {
        var (face, isWoman) = People.LookOf(name) ?? DrawLook(nature);
        var bestRate = nature.Next(table.Room.MinRate, table.Room.MaxRate + 1);
        var leastLevel = 2 + nature.Next(8);
        var levelsOfRate = nature.Next(8) * bestRate / 2;
        // The bot's gold, as a number of shots at its best rate.
        var usualShots = nature.Next(600, 3600);
        var shotsToday = usualShots + chance.Next(400);
        var diamonds = nature.Next(500);
        var isVip = nature.Next(3) == 0;
        var vipLevel = isVip ? nature.Next(1, 5) : 0;
        var role = new tagRoleInfo
        {
            dwUserID = userID,
            GameID = userID,
            NickName = name,
            wLevel = (ushort)(leastLevel + levelsOfRate),
            dwFaceID = face,
            bGender = isWoman,
            dwGlobeNum = (uint)(rules.Bullets.BulletRate[bestRate] * shotsToday),
            dwCurrencyNum = (uint)diamonds,
            VipLevel = (byte)vipLevel,
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
        };
        for (uint rate = 0; rate <= bestRate; rate++)
            int256Function.SetBitStates(role.RateValue, rate, true);
        return role;
    }

    private static (uint Face, bool IsWoman) DrawLook(Random nature)
    {
        var face = (uint)nature.Next(6);
        var isWoman = nature.Next(2) == 0;
        return (face, isWoman);
    }
}
