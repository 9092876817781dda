using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall;

/// <summary>
/// A player of the hall, here or away. What is changed in his records during a turn is in the book at its end; they are to be asked for anew in each turn,
/// never kept.
/// </summary>
public sealed class Player
{
    private readonly Hall m_Hall;
    private readonly Row m_Role;
    private readonly Row m_Account;
    private readonly Balances m_Balances;

    internal Player(Hall hall, uint id)
    {
        (m_Hall, ID) = (hall, id);
        (m_Role, m_Account) = (hall.BookFile.Find(id, () => hall.Get<NewPlayers>().Make(id, isNameless: false)), hall.BookFile.Find<Account>(id));
        m_Balances = new((tagRoleInfo)m_Role.Value!, () => hall.Debts.Sum(debt => debt(this)));
    }

    public uint ID { get; }

    /// <summary>For what his client counts by itself.</summary>
    public Balances Balances
    {
        get
        {
            m_Hall.BookFile.Watch(m_Role);
            return m_Balances;
        }
    }

    /// <summary>What the hall tells him of himself. Money is changed by Give and Take only.</summary>
    public tagRoleInfo Role => Open<tagRoleInfo>(m_Role);

    public Account Account => Open<Account>(m_Account);

    /// <summary>The same for who only looks, at everybody perhaps: a change here would be lost, and nothing has to be compared at the end of the turn.</summary>
    internal tagRoleInfo SeenRole => (tagRoleInfo)m_Role.Value!;

    internal Account SeenAccount => (Account)m_Account.Value!;

    /// <summary>What has something new for him.</summary>
    public RoleMessageType Marks => State<RedDots>().Marks;

    public bool IsHere => m_Hall.Entrance.SessionOf(ID) is not null;

    /// <summary>A feature's own record of him: a small class with public fields or properties and without parameters. The class's name is its name in the book.</summary>
    public T State<T>() where T : class, new() => Open<T>(m_Hall.BookFile.Find<T>(ID));

    /// <summary>The same, but each of the game's days begins with a new one: for all that he may do a few times a day.</summary>
    public T Today<T>() where T : class, new() => State<Daily<T>>().On(m_Hall.Day);

    /// <summary>Whether he has a record of that kind already. Asking makes none.</summary>
    public bool Has<T>() where T : class, new() => m_Hall.BookFile.Has<T>(ID);

    /// <summary>Nothing happens when he is away.</summary>
    public void Send(NetCmdType id, NetCmdBase cmd) => m_Hall.Entrance.SessionOf(ID)?.Send(id, cmd);

    /// <summary>A list in as many commands as it takes; an empty one in one.</summary>
    /// <param name="page">Makes one of them, with the States that say which is the first and which the last.</param>
    public void SendList<T>(NetCmdType id, IReadOnlyCollection<T> all, Func<byte, T[], NetCmdBase> page, int pageSize = 30)
    {
        var pages = all.Count == 0 ? [[]] : all.Chunk(pageSize).ToArray();
        for (var i = 0; i < pages.Length; i++)
            Send(id, page((byte)((i == 0 ? FishDataInfo.MsgBegin : 0) | (i == pages.Length - 1 ? FishDataInfo.MsgEnd : 0)), pages[i]));
    }

    /// <summary>Gives him money or things, and tells him.</summary>
    /// <param name="itemID">As the table FishItems has it.</param>
    /// <param name="minutes">Until it is taken back; 0 for good.</param>
    public void Give(uint itemID, uint amount, uint minutes = 0) => m_Hall.Get<Items>().Give(this, itemID, amount, minutes);

    /// <summary>Gives him all that the table FishRewardInfo says.</summary>
    public void GiveReward(ushort rewardID)
    {
        foreach (var item in m_Hall.Config.GetRewardOnceByID(rewardID)?.RewardItemVec ?? throw new ArgumentException($"There is no reward {rewardID}."))
            Give(item.ItemID, item.ItemSum, item.LastMin);
    }

    /// <summary>Takes money or things from him, and tells him.</summary>
    /// <returns>False, and nothing is taken, when he has less.</returns>
    public bool Take(uint itemID, uint amount) => m_Hall.Get<Items>().Take(this, itemID, amount);

    /// <summary>Takes a price from him, which may be in all three kinds of money.</summary>
    /// <returns>False, and nothing is taken, when he lacks any of them.</returns>
    public bool TryPay(ulong gold, ulong medals, ulong diamonds)
    {
        (uint Item, ulong Sum)[] price = [(Goods.Gold, gold), (Goods.Medals, medals), (Goods.Diamonds, diamonds)];
        return Array.TrueForAll(price, part => Count(part.Item) >= part.Sum) && Array.TrueForAll(price, part => Take(part.Item, (uint)part.Sum));
    }

    /// <summary>Shows him a red dot, or takes it away. It is there again when he comes back.</summary>
    public void Mark(RoleMessageType what, bool isNew = true)
    {
        if (Note(what, isNew))
            Send(NetCmdType.CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)Marks });
    }

    /// <summary>The same without a word, for who is just coming in: he hears of all his dots together.</summary>
    /// <returns>Whether that is news.</returns>
    public bool Note(RoleMessageType what, bool isNew)
    {
        var dots = State<RedDots>();
        var marks = isNew ? dots.Marks | what : dots.Marks & ~what;
        var isChanged = marks != dots.Marks;
        dots.Marks = marks;
        return isChanged;
    }

    /// <summary>Whether so much more of something would all be his. A bag holds anything.</summary>
    public bool HasRoom(uint itemID, ulong amount) => m_Hall.Get<Items>().HasRoom(this, itemID, amount);

    /// <summary>How much he has of something and can spend.</summary>
    public uint Count(uint itemID) => m_Hall.Get<Items>().Count(this, itemID);

    private T Open<T>(Row row)
    {
        m_Hall.BookFile.Watch(row);
        return (T)row.Value!;
    }

    private sealed class RedDots
    {
        public RoleMessageType Marks { get; set; }
    }
}
