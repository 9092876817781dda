using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Contests;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Everybody whom players can meet: other players, the hall's regulars, which are bots that come and go and are always
/// the same, and the bots at fish tables and in contests, which are remembered once a player has contacted them.
/// </summary>
internal sealed class People : Feature
{
    private const uint FirstRegular = 9_000_001;
    private const int SecondsAwake = 10 * 60;

    private static readonly (
        string English,
        string Chinese,
        string EnglishPlace,
        string ChinesePlace,
        uint Face,
        bool IsWoman,
        ushort Level,
        byte Vip
    )[] m_Regulars =
    [
        ("Old Ben", "船长老王", "Bristol", "舟山", 12, false, 61, 4),
        ("Wendy", "海边的风", "Brighton", "厦门", 9, true, 24, 0),
        ("Marco", "阿明", "Genoa", "三亚", 8, false, 17, 1),
        ("MissPearl", "珍珠奶茶", "Broome", "北海", 1, true, 43, 3),
        ("NightHeron", "夜猫子", "Bergen", "青岛", 15, false, 35, 2),
        ("Sophie", "小鱼干", "Saint-Malo", "大连", 11, true, 9, 0),
        ("CoralReef", "珊瑚", "Cairns", "海口", 18, true, 52, 5),
        ("Hugo", "半糖去冰", "Lisbon", "宁波", 14, false, 12, 0),
        ("Pepper", "胖虎他哥", "Key West", "湛江", 20, false, 28, 1),
        ("DeepDiver", "潜水的鱼", "Valletta", "威海", 13, false, 73, 7),
        ("Luna", "星星点灯", "Split", "汕头", 7, true, 19, 0),
        ("Captain Joe", "一炮一个", "Galway", "烟台", 16, false, 38, 2),
        ("Nina", "糖醋鱼", "Riga", "泉州", 21, true, 6, 0),
        ("CHEAP GOLD!!!", "低价卖金币", "nowhere", "不明", 5, false, 1, 0),
    ];

    /// <summary>The records of <see cref="m_Regulars"/>, in the same order.</summary>
    private readonly List<tagRoleInfo> m_RegularRoles = [];

    /// <summary>By a bot's ID: until when it stays online because a player has contacted it.</summary>
    private readonly Dictionary<uint, long> m_AwakeUntil = [];

    public People(Hall hall)
        : base(hall)
    {
        foreach (var who in m_Regulars)
        {
            var userID = FirstRegular + (uint)m_RegularRoles.Count;
            var role = new tagRoleInfo
            {
                dwUserID = userID,
                GameID = userID,
                dwFaceID = who.Face,
                bGender = who.IsWoman,
                wLevel = who.Level,
                VipLevel = who.Vip,
                IsShowIPAddress = true,
                CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
            };
            m_RegularRoles.Add(role);
        }
        NameRegulars();
        // Translates the regulars' names if the language has changed: after that, the client enters the hall again.
        hall.Entering += _ => NameRegulars();
    }

    /// <summary>The hall's permanent bots.</summary>
    public IReadOnlyList<tagRoleInfo> Regulars => m_RegularRoles;

    /// <summary>ID of the regular who advertises cheap gold. Players have him blocked from the start.</summary>
    public uint Pest => m_RegularRoles[^1].dwUserID;

    /// <summary>Returns the face and gender of the regular with this name; null if there is none.</summary>
    public static (uint Face, bool IsWoman)? LookOf(string name)
    {
        foreach (var who in m_Regulars)
            if (name == who.English || name == who.Chinese)
                return (who.Face, who.IsWoman);
        return null;
    }

    /// <summary>
    /// Returns the record of a player or bot; null if nobody has this ID. In this hall a player's game ID is the same
    /// as his user ID.
    /// </summary>
    public tagRoleInfo? Find(uint userID) =>
        Hall.Accounts.Find(userID)?.Role
        ?? m_RegularRoles.Find(who => who.dwUserID == userID)
        ?? State<Guests>().Known.Find(who => who.dwUserID == userID)
        ?? Hall.Rooms.FindBot(userID)
        ?? Hall.Get<Contests>().Crowd.Find(userID);

    /// <summary>Returns what others may know of a player or bot; an empty card if nobody has this ID.</summary>
    public tagQueryRoleInfoClient CardOf(uint userID) => Find(userID) is { } role ? CardOf(role) : new();

    public tagQueryRoleInfoClient CardOf(tagRoleInfo role) =>
        new()
        {
            dwUserID = role.dwUserID,
            NickName = role.NickName,
            wLevel = role.wLevel,
            dwFaceID = role.dwFaceID,
            bGender = role.bGender,
            bIsOnline = IsHere(role.dwUserID),
            dwAchievementPoint = role.dwAchievementPoint,
            TitleID = role.TitleID,
            CharmArray = role.CharmArray,
            IPAddress = LocationOf(role),
            VipLevel = role.VipLevel,
            IsInMonthCard = role.MonthCardID != 0,
            GameID = role.GameID,
        };

    /// <summary>
    /// The location that others see; empty if it is hidden. All players of this machine are "next door".
    /// </summary>
    public string LocationOf(tagRoleInfo role)
    {
        if (!role.IsShowIPAddress)
            return "";
        if (role.IPAddress.Length > 0)
            return role.IPAddress;
        return Hall.SpeaksEnglish ? "next door" : "隔壁";
    }

    /// <summary>
    /// Whether a player or bot is online. Each bot is for two thirds of the time, while it sits at a fish table, and
    /// for some minutes after a player has contacted it.
    /// </summary>
    public bool IsHere(uint userID)
    {
        if (Hall.Accounts.Find(userID) is { } player)
            return player.IsHere;
        if (m_AwakeUntil.GetValueOrDefault(userID) > Hall.Now)
            return true;

        // Each bot has a cycle of 23 to 33 minutes, and is online for the first two thirds of it.
        var cycleMinutes = 23 + (userID % 11);
        var minuteOfCycle = (Hall.Now / 60) % cycleMinutes;
        var isOnlineByCycle = minuteOfCycle * 3 < cycleMinutes * 2;
        return isOnlineByCycle || Hall.Rooms.FindBot(userID) is not null;
    }

    /// <summary>
    /// Brings a bot online because a player has contacted it. One that isn't a regular is also remembered, since it may
    /// soon leave its fish table.
    /// </summary>
    public void WakeBot(uint userID)
    {
        m_AwakeUntil[userID] = Hall.Now + SecondsAwake;
        var isKnown =
            m_RegularRoles.Exists(who => who.dwUserID == userID)
            || State<Guests>().Known.Exists(who => who.dwUserID == userID);
        if (isKnown)
            return;
        if (Find(userID) is { } guest)
            State<Guests>().Known.Add(guest);
    }

    private void NameRegulars()
    {
        foreach (var (who, role) in m_Regulars.Zip(m_RegularRoles))
        {
            role.NickName = Hall.SpeaksEnglish ? who.English : who.Chinese;
            role.IPAddress = Hall.SpeaksEnglish ? who.EnglishPlace : who.ChinesePlace;
        }
    }

    private sealed class Guests
    {
        public List<tagRoleInfo> Known { get; } = [];
    }
}
