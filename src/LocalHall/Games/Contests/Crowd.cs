using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// The bots that take part in contests and challenges. They are always the same, so that players get to know them.
/// </summary>
internal sealed class Crowd
{
    /// <summary>The lowest user ID of these bots. All other bots have higher ones.</summary>
    private const uint FirstUserID = 7_000_000;

    private const int Count = 120;

    private readonly tagRoleInfo[] m_All;

    /// <param name="secret">Seed for the bots' scores. Only the hall may know it, since prizes depend on them.</param>
    public Crowd(Hall hall, byte[] secret)
    {
        Secret = secret;
        m_All = [.. Make(hall.SpeaksEnglish)];
        // To change the language, a player enters the hall again.
        hall.Entering += _ => TranslateNames(hall.SpeaksEnglish);
    }

    public byte[] Secret { get; }

    public tagRoleInfo? Find(uint userID)
    {
        var index = (long)userID - FirstUserID;
        return index is >= 0 and < Count ? m_All[index] : null;
    }

    /// <summary>Random bots, all different.</summary>
    public tagRoleInfo[] Draw(Random chance, int count)
    {
        tagRoleInfo[] drawn = [.. m_All];
        chance.Shuffle(drawn);
        return drawn[..Math.Min(count, Count)];
    }

    private void TranslateNames(bool isEnglish)
    {
        // The same bots come out each time, only with names in the other language.
        var translated = Make(isEnglish);
        foreach (var (bot, sameBot) in m_All.Zip(translated))
            bot.NickName = sameBot.NickName;
    }

    private static IEnumerable<tagRoleInfo> Make(bool isEnglish)
    {
        var chance = new Random(1);
        var names = new HashSet<string>();
        for (var i = 0; i < Count; i++)
        {
            var first = TableBots.AnyName(chance, isEnglish);
            // Names end with a number, except for the first sixth.
            var name = first;
            var number = 0;
            if (i >= Count / 6)
            {
                number = chance.Next(10, 100);
                name = $"{first}{number}";
            }
            // If the name is taken, tries all two-digit numbers, one after the other.
            while (names.Contains(name))
            {
                number++;
                var twoDigits = 10 + (number % 90);
                name = $"{first}{twoDigits}";
            }
            names.Add(name);
            yield return CreateRole(FirstUserID + (uint)i, name, chance);
        }
    }

    private static tagRoleInfo CreateRole(uint userID, string name, Random chance)
    {
        var face = chance.Next(24);
        var isWoman = chance.Next(2) == 0;
        var level = chance.Next(5, 60);
        var isVip = chance.Next(3) == 0;
        var vipLevel = isVip ? chance.Next(1, 6) : 0;
        return new()
        {
            dwUserID = userID,
            GameID = userID,
            NickName = name,
            dwFaceID = (uint)face,
            bGender = isWoman,
            wLevel = (ushort)level,
            VipLevel = (byte)vipLevel,
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
        };
    }
}
