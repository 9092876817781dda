using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;

namespace Dorvane.LocalHall;

/// <summary>
/// A player of the hall, online or not. Changes to his records are saved at the end of each transaction. Ask for a
/// record again in each transaction and never keep it: otherwise changes are not saved.
/// </summary>
public sealed class Player
{
    private readonly Hall m_Hall;
    private readonly Row m_Role;
    private readonly Row m_Account;
    private readonly Balances m_Balances;

    internal Player(Hall hall, uint id)
    {
        m_Hall = hall;
        ID = id;
        m_Role = hall.BookFile.Find(id, () => hall.Get<NewPlayers>().Make(id, isNameless: false));
        m_Account = hall.BookFile.Find<Account>(id);
        m_Balances = new Balances(SeenRole, SumOfDebts);

        long SumOfDebts() => hall.Debts.Sum(debtOf => debtOf(this));
    }

    public uint ID { get; }

    /// <summary>
    /// The player's money. Changes made here are not sent to his client, which counts the money of shots and catches
    /// itself. For other money, use <see cref="Give"/> and <see cref="Take"/>.
    /// </summary>
    public Balances Balances
    {
        get
        {
            m_Hall.BookFile.Watch(m_Role);
            return m_Balances;
        }
    }

    /// <summary>
    /// The player's main record, which is sent to his client. To change his money, use <see cref="Give"/> and
    /// <see cref="Take"/>.
    /// </summary>
    public tagRoleInfo Role => Open<tagRoleInfo>(m_Role);

    public Account Account => Open<Account>(m_Account);

    /// <summary>
    /// <see cref="Role"/> for reading only: changes may get lost. Faster if all players are looked at, since their
    /// records needn't be compared at the end of the transaction.
    /// </summary>
    internal tagRoleInfo SeenRole => (tagRoleInfo)m_Role.Value!;

    /// <summary><see cref="Account"/> for reading only, like <see cref="SeenRole"/>.</summary>
    internal Account SeenAccount => (Account)m_Account.Value!;

    /// <summary>
    /// The parts of the game for which the client shows the player a red dot, because there is something new.
    /// </summary>
    public RoleMessageType Marks => State<RedDots>().Marks;

    public bool IsHere => m_Hall.Entrance.SessionOf(ID) is not null;

    /// <summary>
    /// Returns a feature's own record of the player, and creates it if there is none. <typeparamref name="T"/> is a
    /// small class with public fields or properties and a constructor without parameters. Its name and that of its
    /// outer class are the record's name in the database.
    /// </summary>
    public T State<T>()
        where T : class, new() => Open<T>(m_Hall.BookFile.Find<T>(ID));

    /// <summary>
    /// Like <see cref="State{T}"/>, but with a new record for each of the game's days: for what a player may do a few
    /// times a day.
    /// </summary>
    public T Today<T>()
        where T : class, new() => State<Daily<T>>().On(m_Hall.Day);

    /// <summary>
    /// Whether the player has a record of this kind. Unlike <see cref="State{T}"/>, this creates none.
    /// </summary>
    public bool Has<T>()
        where T : class, new() => m_Hall.BookFile.Has<T>(ID);

    /// <summary>Sends the player a command, if he is online.</summary>
    public void Send(NetCmdType id, NetCmdBase cmd) => m_Hall.Entrance.SessionOf(ID)?.Send(id, cmd);

    /// <summary>
    /// Sends the player a list, split into several commands if it is long. An empty list is sent as one empty command.
    /// </summary>
    /// <param name="page">Creates one command from the value of its field States, which marks the first and the last
    /// command, and its part of the list.</param>
    public void SendList<T>(
        NetCmdType id,
        IReadOnlyCollection<T> all,
        Func<byte, T[], NetCmdBase> page,
        int pageSize = 30
    )
    {
        T[][] pages = [.. all.Chunk(pageSize)];
        // An empty list has one empty page.
        if (pages.Length == 0)
            pages = [[]];
        for (var i = 0; i < pages.Length; i++)
        {
            var begin = i == 0 ? FishDataInfo.MsgBegin : 0;
            var end = i == pages.Length - 1 ? FishDataInfo.MsgEnd : 0;
            var states = (byte)(begin | end);
            Send(id, page(states, pages[i]));
        }
    }

    /// <summary>Gives the player money or other items, and tells his client.</summary>
    /// <param name="itemID">The item's ID in the table FishItems.</param>
    /// <param name="minutes">How long the player keeps the item; 0 for ever.</param>
    public void Give(uint itemID, uint amount, uint minutes = 0) =>
        m_Hall.Get<Items>().Give(this, itemID, amount, minutes);

    /// <summary>Gives the player all items of a reward in the table FishRewardInfo.</summary>
    public void GiveReward(ushort rewardID)
    {
        var reward =
            m_Hall.Config.GetRewardOnceByID(rewardID)
            ?? throw new ArgumentException($"There is no reward {rewardID}.");
        foreach (var item in reward.RewardItemVec)
            Give(item.ItemID, item.ItemSum, item.LastMin);
    }

    /// <summary>Takes money or other items from the player, and tells his client.</summary>
    /// <returns>False if the player can't spend that much; nothing is taken then.</returns>
    public bool Take(uint itemID, uint amount) => m_Hall.Get<Items>().Take(this, itemID, amount);

    /// <summary>Takes a price from the player, which can consist of gold, medals and diamonds.</summary>
    /// <returns>False if the player has too little of one of them; nothing is taken then.</returns>
    public bool TryPay(ulong gold, ulong medals, ulong diamonds)
    {
        (uint Item, ulong Sum)[] price = [(Goods.Gold, gold), (Goods.Medals, medals), (Goods.Diamonds, diamonds)];
        var canPay = Array.TrueForAll(price, part => Count(part.Item) >= part.Sum);
        if (!canPay)
            return false;

        // None of these fails any more, since each takes another kind of money.
        foreach (var (item, sum) in price)
            Take(item, (uint)sum);
        return true;
    }

    /// <summary>Shows the player a red dot, or removes it, and saves that for his next visit.</summary>
    public void Mark(RoleMessageType what, bool isNew = true)
    {
        var isChanged = MarkSilently(what, isNew);
        if (isChanged)
            Send(NetCmdType.CMD_LC_RoleMessageChange, new LC_Cmd_RoleMessageChange { RoleMessageData = (uint)Marks });
    }

    /// <summary>
    /// Like <see cref="Mark"/>, but sends nothing: for a player who is just entering the hall, and gets all his red
    /// dots in one command.
    /// </summary>
    /// <returns>True if this has changed the dot.</returns>
    public bool MarkSilently(RoleMessageType what, bool isNew)
    {
        var dots = State<RedDots>();
        var marks = isNew ? dots.Marks | what : dots.Marks & ~what;
        var isChanged = marks != dots.Marks;
        dots.Marks = marks;
        return isChanged;
    }

    /// <summary>
    /// Whether the player can get this amount of an item in full. Always true for items that are not money.
    /// </summary>
    public bool HasRoom(uint itemID, ulong amount) => m_Hall.Get<Items>().HasRoom(this, itemID, amount);

    /// <summary>How many of an item the player can spend.</summary>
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
