using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// A table where all bet against a banker: rounds of bets, result and payment, which go on as long as a player is there. What is the game's own stands in
/// the classes derived from this.
/// </summary>
/// <typeparam name="T">The table's record of a player.</typeparam>
internal abstract partial class BankerTable<T> : Feature where T : BankerRoleInfo, new()
{
    /// <summary>Clients close the bets by their own clocks, which are a little behind.</summary>
    private const float Grace = 1;

    private readonly BankerNumbers m_Numbers;
    private readonly List<BankerGuest<T>> m_Guests = [];
    private TableStates m_State;
    private long m_Until;
    private long m_NextTotals;
    private bool m_IsNew;
    private bool m_IsAsleep = true;

    protected BankerTable(Hall hall, BankerNumbers numbers, int areas) : base(hall)
    {
        m_Numbers = numbers;
        Totals = new ulong[areas];
        Chance = hall.NewChance();
        TakeWishes();
        hall.Debts.Add(player => Find(player.ID) is { } guest ? AtRisk(guest) : 0);
        hall.Entering += GiveBack;
        hall.Entering += _ => RenameBots();
        hall.LeftTables += player =>
        {
            if (Find(player.ID) is { } guest)
                Leave(guest);
        };
        hall.Left += session =>
        {
            if (Find(session.UserID) is { IsHere: true } guest)
                LoseLink(guest);
        };
        Every(TimeSpan.FromMilliseconds(100), Step);
    }

    protected abstract Client.Config.BankerTable Rules { get; }

    protected Random Chance { get; }

    /// <summary>What all have bet on each area.</summary>
    protected ulong[] Totals { get; }

    protected BankerGameLog Log { get; private set; }

    private static long Now => GlobalTimer.Instance.Ticks;

    private BankerSwitches Switches => Hall.Get<BankerSwitches>();

    /// <summary>Makes the next round's lights, rates and so on.</summary>
    protected virtual void Prepare()
    {
    }

    /// <summary>Draws the result, or takes the one that a test wants.</summary>
    /// <returns>Its four bits in the log.</returns>
    protected abstract int Draw(int? wanted);

    /// <summary>What the result pays for bets, they included. Negative where one can lose more than he has bet.</summary>
    protected abstract long PaymentFor(uint[] bets);

    /// <summary>Nobody has an edge there, the house neither: bets come back as often as not, and are no gold spent.</summary>
    protected virtual bool IsFair => false;

    /// <summary>What bets may cost beyond themselves.</summary>
    protected virtual long Beyond(long bets) => 0;

    /// <summary>The most that the banker might have to pay if these were the bets.</summary>
    protected abstract UInt128 Risk(ulong[] totals);

    /// <summary>How much bots like an area.</summary>
    protected virtual uint Appeal(int area) => 1;

    /// <summary>What somebody finds who comes in. State and time are filled in later.</summary>
    protected abstract BankerJoinReply TellTable();

    protected abstract NetCmdBase TellBegin();

    protected abstract NetCmdBase TellTotals();

    protected abstract NetCmdBase TellEnd(BankerGuest<T> guest);

    /// <summary>One of the places that will do, each as likely as the others.</summary>
    protected int AnyPlace<TPlace>(IReadOnlyList<TPlace> all, Predicate<TPlace> willDo)
    {
        int[] places = [.. Enumerable.Range(0, all.Count).Where(place => willDo(all[place]))];
        return places[Chance.Next(places.Length)];
    }

    private void Step()
    {
        if (!m_Guests.Exists(static guest => guest.Player is not null))
        {
            m_IsAsleep = true;
            return;
        }
        if (m_Queue.Find(static guest => !guest.IsHere && Now >= guest.KeptUntil) is { } late)
            Leave(late);
        if (m_State == TableStates.Begin)
            PlayBots();
        if (Now >= m_NextTotals)
            KeepUpToDate();
        if (Now < m_Until)
            return;
        if (m_State == TableStates.Begin)
            End();
        else
            Begin();
    }

    /// <summary>Whoever comes first finds a table that seems to have played all day.</summary>
    private void Wake()
    {
        m_IsAsleep = false;
        Hire();
        Prepare();
        for (var round = 0; round < BankerGameLog.Most; round++)
            Log = Log.Add(Draw(null));
        Begin();
        m_Until -= (long)(1000 * Length(Rules.BeginWriteSec) * 0.4f * Chance.NextSingle());
    }

    private float Length(uint seconds) => Switches.PhaseSeconds ?? seconds;

    private void Begin()
    {
        foreach (var guest in m_Guests)
        {
            Array.Clear(guest.Bets);
            (guest.Fee, guest.Payment, guest.GoldBefore) = (0, 0, null);
        }
        m_Guests.RemoveAll(guest => !guest.IsHere && !m_Queue.Contains(guest));
        Array.Clear(Totals);
        m_IsNew = false;
        (m_State, m_Until) = (TableStates.Begin, Now + (long)(1000 * (Length(Rules.BeginWriteSec) + Grace)));
        Prepare();
        TellAll(CMD_LC_TableJoinBegin, TellBegin());
        ChangeBanker();
        TellAll(CMD_LC_TableUpdate, TellTotals());
        Hire();
        PlanBots();
    }

    private void End()
    {
        var won = Draw(Switches.Result);
        Log = Log.Add(won);
        (m_State, m_Until) = (TableStates.End, Now + (long)(1000 * Length(Rules.EndWriteSec)));
        foreach (var guest in m_Guests)
            guest.Payment = PaymentFor(guest.Bets);
        if (m_Banker is not null)
            m_Banker.Payment = m_Guests.Sum(guest => guest == m_Banker ? 0 : guest.BetSum - guest.Payment);

        TellAll(CMD_LC_TableStopUpdate, Make<NetCmdBase>(CMD_LC_TableStopUpdate));
        foreach (var guest in m_Guests)
            if (guest is { IsHere: true, Player: not null })
                Tell(guest, CMD_LC_TableJoinEnd, TellEnd(guest));
        // Their windows keep the gold back as soon as they know that there is a result, so it comes after it.
        foreach (var guest in m_Guests)
            guest.GoldBefore = guest.Gold;
        foreach (var guest in m_Guests)
        {
            Pay(guest, guest.Payment);
            guest.Info.GlobelSum = guest.Gold;
            if (guest is not { Player: { } player, BetSum: > 0 })
                continue;
            player.State<OpenBets>().Gold.Remove(m_Numbers.Commands);
            // Where a player banks, it goes to another player.
            if (!IsFair && m_Banker?.Player is null)
                Hall.CountSpent(player, guest.BetSum + guest.Fee);
        }
        // Only now he has banked, and the price of the first place in line is spent.
        if (m_Banker is { IsHere: true })
            Spend(m_Banker);
        if (m_Guests.Where(guest => guest != m_Banker).MaxBy(static guest => guest.Gain) is { Gain: >= Wins.Great } lucky)
            Hall.Get<Wins>().Tell(lucky.Info.NickName, m_Numbers.News, lucky.Gain, (ushort)won);
    }

    /// <summary>Once a second: all bets, and the gold of those whom everybody sees.</summary>
    private void KeepUpToDate()
    {
        m_NextTotals = Now + 1000;
        if (m_IsNew && m_State == TableStates.Begin)
            TellAll(CMD_LC_TableUpdate, TellTotals());
        m_IsNew = false;
        foreach (var guest in m_Guests)
        {
            if (guest.Info.GlobelSum == guest.Gold)
                continue;
            guest.Info.GlobelSum = guest.Gold;
            if (guest == m_Banker)
                TellAll(CMD_LC_BankerUserGlobelChange, Make<BankerGlobelChange>(CMD_LC_BankerUserGlobelChange, cmd => (cmd.dwBankerUserID, cmd.dwBankerGlobelSum) = (guest.ID, guest.Gold)));
            if (Array.IndexOf(m_Seats, guest) >= 0)
                TellAll(CMD_LC_VipGlobelChange, Make<BankerVipGlobelChange>(CMD_LC_VipGlobelChange, cmd => (cmd.VipUserID, cmd.VipGlobelSum) = (guest.ID, guest.Gold)));
        }
    }

    /// <summary>Takes a bet if the table can stand it.</summary>
    private bool Bet(BankerGuest<T> guest, int area, uint amount)
    {
        var fee = guest.BetSum == 0 ? Rules.TableFee : 0;
        if (m_State != TableStates.Begin || Switches.RefusesAll || guest == m_Banker || area >= Totals.Length || amount == 0 ||
            guest.BetSum + amount > Rules.MaxAddGlobel || Purse(guest) < Beyond(guest.BetSum + amount) + amount + fee)
            return false;
        Totals[area] += amount;
        if (m_Banker is not null && Risk(Totals) > (ulong)Purse(m_Banker))
        {
            Totals[area] -= amount;
            return false;
        }
        guest.Bets[area] += amount;
        Owe(guest, guest.Fee + fee);
        m_IsNew = true;
        return true;
    }

    /// <summary>What this round may still cost him.</summary>
    private long AtRisk(BankerGuest<T> guest) => m_State != TableStates.Begin ? 0 : guest == m_Banker ? (long)Risk(Totals) : Beyond(guest.BetSum);

    /// <summary>The gold that he can play with at this table: what he may have to pay at another one is not there.</summary>
    private long Purse(BankerGuest<T> guest) => guest.Player is { Balances: var balances } ? Math.Max(0, balances.Gold - balances.Debts + AtRisk(guest)) : guest.Gold;

    /// <summary>What he has on the table now stands in the book, too.</summary>
    private void Owe(BankerGuest<T> guest, uint fee)
    {
        guest.Fee = fee;
        guest.Player?.State<OpenBets>().Gold[m_Numbers.Commands] = (ulong)(guest.BetSum + fee);
    }

    /// <summary>He was away when his last round was to be paid, or his first one as the banker, and so was the hall.</summary>
    private void GiveBack(Player player)
    {
        if (Find(player.ID) is not null)
            return;
        var open = player.State<OpenBets>();
        foreach (var paid in (Dictionary<MainCmdType, ulong>[])[open.Gold, open.Places])
            if (paid.Remove(m_Numbers.Commands, out var gold))
                player.Balances.Add(gold);
    }

    private BankerGuest<T>? Find(uint user) => user == 0 ? null : m_Guests.Find(guest => guest.ID == user);

    /// <summary>A command of the table, whose id is that of the card table's.</summary>
    private TCmd Make<TCmd>(NetCmdType card, Action<TCmd>? fill = null) where TCmd : NetCmdBase
    {
        var cmd = (TCmd)Activator.CreateInstance(NetCmdMapping.GetTypeInfo(m_Numbers.Of(card))!.StructType)!;
        fill?.Invoke(cmd);
        return cmd;
    }

    private void Tell(BankerGuest<T> guest, NetCmdType card, NetCmdBase cmd)
    {
        if (guest.IsHere)
            guest.Player?.Send(m_Numbers.Of(card), cmd);
    }

    private void TellAll(NetCmdType card, NetCmdBase cmd)
    {
        foreach (var guest in m_Guests)
            Tell(guest, card, cmd);
    }
}
