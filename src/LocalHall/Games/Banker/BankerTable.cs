using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// A table where everybody bets against a banker. Rounds of betting, result and payment follow each other as long as a
/// player is there. Derived classes hold the rules of each game.
/// </summary>
/// <typeparam name="T">The table's record of a player.</typeparam>
internal abstract partial class BankerTable<T> : Feature
    where T : BankerRoleInfo, new()
{
    /// <summary>
    /// Seconds for which bets are still accepted after their time is over: clients close the betting by their own
    /// clocks, which are a little behind.
    /// </summary>
    private const float Grace = 1;

    private readonly BankerNumbers m_Numbers;
    private readonly List<BankerGuest<T>> m_Guests = [];
    private TableStates m_State;

    /// <summary>
    /// When the phase of betting or of showing the result ends, and when the guests are next told what has changed.
    /// Both are values of <see cref="GlobalTimer.Ticks"/>, in milliseconds.
    /// </summary>
    private long m_PhaseEnd;
    private long m_NextUpdate;

    private bool m_HasNewBets;
    private bool m_IsAsleep = true;

    protected BankerTable(Hall hall, BankerNumbers numbers, int areas)
        : base(hall)
    {
        m_Numbers = numbers;
        Totals = new ulong[areas];
        Chance = hall.NewChance();
        RegisterHandlers();
        hall.Debts.Add(DebtOf);
        hall.Entering += GiveBack;
        hall.Entering += _ => RenameBots();
        hall.LeftTables += OnLeftTables;
        hall.Left += OnDisconnected;
        Every(TimeSpan.FromMilliseconds(100), Step);
    }

    protected abstract Client.Config.BankerTable Rules { get; }

    protected Random Chance { get; }

    /// <summary>The sum of all guests' bets on each area.</summary>
    protected ulong[] Totals { get; }

    protected BankerGameLog Log { get; private set; }

    private static long Now => GlobalTimer.Instance.Ticks;

    private BankerSwitches Switches => Hall.Get<BankerSwitches>();

    /// <summary>Prepares the next round. The animal wheel, for example, shuffles its lights.</summary>
    protected virtual void Prepare() { }

    /// <summary>Draws the result.</summary>
    /// <param name="wanted">The result that a test asks for; null to draw one.</param>
    /// <returns>The result as the log stores it, in four bits.</returns>
    protected abstract int Draw(int? wanted);

    /// <summary>
    /// What the result pays for a guest's bets, the bets included. Negative if he loses more than he has bet, which
    /// some games allow.
    /// </summary>
    protected abstract long PaymentFor(uint[] bets);

    /// <summary>
    /// Whether neither the players nor the bank have an edge, apart from the table's fee. Bets then don't count as gold
    /// spent, since they come back as often as not.
    /// </summary>
    protected virtual bool IsFair => false;

    /// <summary>What a player can lose in addition to his bets.</summary>
    protected virtual long LossBeyond(long bets) => 0;

    /// <summary>The most that the banker might have to pay if these were the sums of the bets on each area.</summary>
    protected abstract UInt128 MostPayment(ulong[] totals);

    /// <summary>How likely bots are to bet on an area, compared with the others.</summary>
    protected virtual uint WeightForBots(int area) => 1;

    /// <summary>
    /// Creates the reply to a player who joins the table. The caller fills in Result, TableStates and
    /// TableStatesUpdateSec.
    /// </summary>
    protected abstract BankerJoinReply JoinReply();

    protected abstract NetCmdBase BeginCommand();

    protected abstract NetCmdBase TotalsCommand();

    protected abstract NetCmdBase EndCommand(BankerGuest<T> guest);

    /// <summary>The index of a random entry that <paramref name="willDo"/> accepts.</summary>
    protected int AnyIndex<TPlace>(IReadOnlyList<TPlace> all, Predicate<TPlace> willDo)
    {
        int[] indexes = [.. Enumerable.Range(0, all.Count).Where(index => willDo(all[index]))];
        return indexes[Chance.Next(indexes.Length)];
    }

    private void Step()
    {
        var hasPlayer = m_Guests.Exists(static guest => guest.Player is not null);
        if (!hasPlayer)
        {
            m_IsAsleep = true;
            return;
        }
        var expired = m_Queue.Find(static guest => !guest.IsHere && Now >= guest.KeptUntil);
        if (expired is not null)
            Leave(expired);
        if (m_State == TableStates.Begin)
            PlayBots();
        if (Now >= m_NextUpdate)
            KeepUpToDate();
        if (Now < m_PhaseEnd)
            return;
        if (m_State == TableStates.Begin)
            End();
        else
            Begin();
    }

    /// <summary>
    /// Starts the table when the first player joins, and makes it look as if it had been played all day: with bots, a
    /// full log and a round that has begun.
    /// </summary>
    private void StartTable()
    {
        m_IsAsleep = false;
        ReplaceBots();
        Prepare();
        for (var round = 0; round < BankerGameLog.Most; round++)
        {
            var result = Draw(wanted: null);
            Log = Log.Add(result);
        }
        Begin();
        // Up to 40 % of the betting time has passed.
        var mostElapsed = 1000 * PhaseLength(Rules.BeginWriteSec) * 0.4f;
        var elapsed = mostElapsed * Chance.NextSingle();
        m_PhaseEnd -= (long)elapsed;
    }

    private float PhaseLength(uint seconds) => Switches.PhaseSeconds ?? seconds;

    private void StartPhase(TableStates state, float seconds)
    {
        m_State = state;
        m_PhaseEnd = Now + (long)(1000 * seconds);
    }

    private void Begin()
    {
        foreach (var guest in m_Guests)
        {
            Array.Clear(guest.Bets);
            guest.Fee = 0;
            guest.Payment = 0;
            guest.GoldBefore = null;
        }
        m_Guests.RemoveAll(guest => !guest.IsHere && !m_Queue.Contains(guest));
        Array.Clear(Totals);
        m_HasNewBets = false;
        StartPhase(TableStates.Begin, PhaseLength(Rules.BeginWriteSec) + Grace);
        Prepare();
        TellAll(CMD_LC_TableJoinBegin, BeginCommand());
        ChangeBanker();
        TellAll(CMD_LC_TableUpdate, TotalsCommand());
        ReplaceBots();
        PlanBots();
    }

    private void End()
    {
        var result = Draw(Switches.Result);
        Log = Log.Add(result);
        StartPhase(TableStates.End, PhaseLength(Rules.EndWriteSec));
        foreach (var guest in m_Guests)
            guest.Payment = PaymentFor(guest.Bets);
        // The banker wins what the others lose.
        var others = m_Guests.Where(guest => guest != m_Banker);
        if (m_Banker is not null)
            m_Banker.Payment = others.Sum(static guest => guest.BetSum - guest.Payment);

        TellAll(CMD_LC_TableStopUpdate);
        foreach (var guest in m_Guests)
            if (guest is { IsHere: true, Player: not null })
                Tell(guest, CMD_LC_TableJoinEnd, EndCommand(guest));
        // Pays only after the results are sent: clients hold changes of gold back as soon as they know that there is a
        // result.
        PayRound();
        // The price of the first position in the queue is spent now that its buyer has been the banker for a round.
        if (m_Banker is { IsHere: true })
            SpendPositionPrice(m_Banker);

        var luckiest = others.MaxBy(static guest => guest.Gain);
        if (luckiest is { Gain: >= Wins.Great })
            Hall.Get<Wins>().Tell(luckiest.Info.NickName, m_Numbers.News, luckiest.Gain, (ushort)result);
    }

    private void PayRound()
    {
        foreach (var guest in m_Guests)
            guest.GoldBefore = guest.Gold;

        // Bets and fees count as gold spent, except in a fair game, or if the banker is a player: then the bets go to
        // him.
        var isSpent = !IsFair && m_Banker?.Player is null;
        foreach (var guest in m_Guests)
        {
            Pay(guest, guest.Payment);
            guest.Info.GlobelSum = guest.Gold;
            var player = guest.Player;
            if (player is null || guest.BetSum == 0)
                continue;
            // The player's bets at this table are settled.
            player.State<OpenBets>().Gold.Remove(TableKey);
            if (isSpent)
                Hall.CountSpent(player, guest.BetSum + guest.Fee);
        }
    }

    /// <summary>
    /// Once a second, tells everybody what has changed: the sums of the bets, and the gold of the banker and the VIP
    /// seats.
    /// </summary>
    private void KeepUpToDate()
    {
        m_NextUpdate = Now + 1000;
        if (m_HasNewBets && m_State == TableStates.Begin)
            TellAll(CMD_LC_TableUpdate, TotalsCommand());
        m_HasNewBets = false;
        foreach (var guest in m_Guests)
        {
            // Info.GlobelSum is the gold that the others were told last.
            if (guest.Info.GlobelSum == guest.Gold)
                continue;
            guest.Info.GlobelSum = guest.Gold;
            // The others only see the gold of the banker and of the guests on VIP seats.
            if (guest == m_Banker)
                TellAll<BankerGlobelChange>(CMD_LC_BankerUserGlobelChange, cmd =>
                {
                    cmd.dwBankerUserID = guest.ID;
                    cmd.dwBankerGlobelSum = guest.Gold;
                });
            if (Array.IndexOf(m_Seats, guest) >= 0)
                TellAll<BankerVipGlobelChange>(CMD_LC_VipGlobelChange, cmd =>
                {
                    cmd.VipUserID = guest.ID;
                    cmd.VipGlobelSum = guest.Gold;
                });
        }
    }

    private BankerGuest<T>? Find(uint user) => user == 0 ? null : m_Guests.Find(guest => guest.ID == user);

    /// <summary>Creates this game's own version of a command.</summary>
    /// <param name="card">The command's ID at the card table, which is converted to this game's ID.</param>
    private TCmd Make<TCmd>(NetCmdType card, Action<TCmd>? fill = null)
        where TCmd : NetCmdBase
    {
        var type = NetCmdMapping.GetTypeInfo(m_Numbers.Of(card))!.StructType;
        var cmd = (TCmd)Activator.CreateInstance(type)!;
        fill?.Invoke(cmd);
        return cmd;
    }

    private void Tell(BankerGuest<T> guest, NetCmdType card, NetCmdBase cmd)
    {
        if (guest.IsHere)
            guest.Player?.Send(m_Numbers.Of(card), cmd);
    }

    private void Tell<TCmd>(BankerGuest<T> guest, NetCmdType card, Action<TCmd> fill)
        where TCmd : NetCmdBase => Tell(guest, card, Make(card, fill));

    private void TellAll(NetCmdType card, NetCmdBase cmd)
    {
        foreach (var guest in m_Guests)
            Tell(guest, card, cmd);
    }

    private void TellAll<TCmd>(NetCmdType card, Action<TCmd> fill)
        where TCmd : NetCmdBase => TellAll(card, Make(card, fill));

    /// <summary>Sends a command without fields to everybody.</summary>
    private void TellAll(NetCmdType card) => TellAll(card, Make<NetCmdBase>(card));
}
