using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>
/// The accounts, and the commands of the log-on server. A client that logs on gets a pass, with which it enters the
/// hall.
/// </summary>
public sealed partial class Accounts : Feature
{
    private const byte LogOn = 1;
    private const byte Registration = 2;
    private const uint WrongCode = 0xFFFFFFFD;
    private const uint TooMany = 0xFFFFFFFF;
    private const int StepsPerPlace = 1000 / Hall.StepTime;

    /// <summary>No account was opened or created. The password may be wrong, or the name taken.</summary>
    private const uint NoAccount = 0;

    /// <summary>How long a pass is valid. Clients use theirs at once.</summary>
    private const long PassSeconds = 60;

    private const int MostKeys = 20;

    private readonly Dictionary<string, Player> m_ByName = [];
    private readonly Dictionary<uint, Player> m_ByID = [];
    private readonly Dictionary<uint, (uint Number, string Device, long Until)> m_Passes = [];
    private readonly Dictionary<(uint Player, Proof By), (long Minute, int Sum)> m_Mistakes = [];
    private readonly List<Action> m_Waiting = [];
    private int m_Steps;

    public Accounts(Hall hall)
        : base(hall)
    {
        foreach (var id in hall.BookFile.OwnersOf<Account>())
            Add(new Player(hall, id));

        OnLink<CL_Cmd_AccountLogon>(CMD_CL_AccountLogon, OnLogOn);
        OnLink<CL_Cmd_AccountRsg>(CMD_CL_AccountRsg, OnRegister);
        OnLink<CL_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, OnGuest);
        OnLink<CL_Pkt_PhoneRsg>(CMD_CL_PhoneRsg, OnPhone);
        OnLink<CL_Pkt_BindPhoneLogon>(CMD_CL_BindPhoneLogon, OnKnownPhone);
        OnLink<CL_Cmd_PhoneSecPwd>(CMD_CL_PhoneSecPwd, OnPhoneAndPassword);
        OnLink<CL_Pkt_GetAccountByTelphone>(CL_Cmd_GetAccountByTelphone, OnWhoseAccounts);
        OnLink<CL_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, OnNewPassword);
        ListenToOtherServices();
        hall.Stepped += MoveQueue;
    }

    /// <summary>
    /// If set, every log-on is refused. The client gets this value in place of a user ID, as the reason.
    /// </summary>
    public uint? Refusal { get; set; }

    /// <summary>If set, nobody can log on: each client is told to update to this version.</summary>
    public uint? NeededVersion { get; set; }

    /// <summary>
    /// Length of the log-on queue, in players. It shrinks by one each second, and at 0 all waiting clients are
    /// answered.
    /// </summary>
    public int Ahead { get; set; }

    /// <summary>If true, new players get a nickname like "Guest5" and have to choose one themselves.</summary>
    public bool MustChooseNickname { get; set; }

    private PhoneCodes Codes => Hall.Get<PhoneCodes>();

    public Player? Find(string name) => m_ByName.GetValueOrDefault(name);

    public Player? Find(uint userID) => m_ByID.GetValueOrDefault(userID);

    /// <summary>All players who have an account, online or not.</summary>
    public IEnumerable<Player> All => m_ByID.Values;

    /// <summary>
    /// The player who uses a connection; null if nobody has entered the hall on it, or if the player has entered on
    /// another one since.
    /// </summary>
    public Player? PlayerAt(Session session) => Find(session.UserID);

    /// <summary>Adds an account. Returns false if its name is taken.</summary>
    /// <param name="role">The player's existing record; null for a new player, who gets the usual first record and
    /// items.</param>
    public bool TryAdd(Account account, tagRoleInfo? role = null)
    {
        if (m_ByName.ContainsKey(account.Name))
            return false;
        var isNew = role is null;
        if (role is null)
        {
            // One above the highest ID, since the IDs of an older hall may have gaps.
            var newID = NewPlayers.FirstUserID;
            foreach (var knownID in m_ByID.Keys)
                newID = Math.Max(newID, knownID + 1);
            role = Hall.Get<NewPlayers>().Make(newID, MustChooseNickname);
        }
        Hall.BookFile.Put(role.dwUserID, account);
        Hall.BookFile.Put(role.dwUserID, role);

        var player = new Player(Hall, role.dwUserID);
        Add(player);
        if (isNew)
            Hall.Get<NewPlayers>().Equip(player);
        return true;
    }

    /// <summary>
    /// Gives a guest's account the name and password that he has chosen. The old ones stay valid until he logs on by
    /// the new ones, since his device may lose its connection before it learns that they were accepted. Returns false
    /// if the name is taken or not allowed, or if the player is no guest; but true if the account has this name and
    /// password already.
    /// </summary>
    public bool TryRename(Player player, string name, uint[] password)
    {
        var account = player.Account;
        var isRenamedAlready = account.Name == name && account.Password.AsSpan().SequenceEqual(password);
        if (isRenamedAlready)
            return true;
        var mayRename = player.Role.IsCanResetAccount && IsAllowedName(name);
        if (!mayRename || m_ByName.ContainsKey(name))
            return false;

        m_ByName.Add(name, player);
        account.GuestName = account.Name;
        account.GuestPassword = account.Password;
        account.Name = name;
        account.Password = password;
        player.Role.IsCanResetAccount = false;
        return true;
    }

    /// <summary>
    /// Changes the password. A pass that was given for the old one becomes invalid, and so does the player's previous
    /// reconnect key: a client that is in the hall can reconnect by its newest key only.
    /// </summary>
    internal void ChangePassword(Player player, params uint[] password)
    {
        player.Account.ChangePassword(password);
        m_Passes.Remove(player.ID);
        Hall.Entrance.ForgetLastKey(player);
    }

    /// <summary>
    /// Returns the player to whom a pass was given; null if it isn't valid. A pass is good for one entry, from the
    /// device that asked for it.
    /// </summary>
    internal Player? TakePass(uint userID, uint number, string device)
    {
        if (!m_Passes.TryGetValue(userID, out var pass))
            return null;
        var isExpired = Hall.Now > pass.Until;
        if (isExpired || pass.Number != number || pass.Device != device)
            return null;

        m_Passes.Remove(userID);
        return Find(userID);
    }

    /// <summary>
    /// Returns the player who has this name and password; null if there is none. After too many mistakes it may return
    /// null for the right password, too. A player who has verified his phone can use its number as his name.
    /// </summary>
    internal Player? FindByPassword(string name, uint[] password, string device = "")
    {
        var players = OfPhone(PhoneIn(name));
        if (m_ByName.TryGetValue(name, out var player))
            players = players.Prepend(player).Distinct();
        return FindByPassword(players, password, device);
    }

    /// <summary>
    /// Whether a player may reconnect with this key after a lost connection. A wrong key counts as a mistake.
    /// </summary>
    /// <param name="lastKey">The key of his previous reconnect, which is still valid; 0 if there is none.</param>
    internal bool CheckKey(Player player, uint key, uint lastKey)
    {
        var mustLogOn = player.Account.Key == 0;
        if (mustLogOn)
            return false;
        var isRight = key != 0 && (key == player.Account.Key || key == lastKey);
        return CheckProof(player, isRight, Proof.Key);
    }

    /// <summary>
    /// Whether a password or key is accepted. A wrong one is refused, and counts as a mistake. After too many mistakes
    /// within a minute, even a right one is accepted only by chance. Mistakes from the player's own device are counted
    /// separately.
    /// </summary>
    private bool CheckProof(Player player, bool isRight, Proof kind)
    {
        // Keys allow more mistakes than passwords: people choose passwords that can be guessed, but a key is one of two
        // thousand million random numbers.
        var mostMistakes = kind == Proof.Key ? 100 : 10;
        var minute = Hall.Now / 60;
        var (lastMinute, mistakes) = m_Mistakes.GetValueOrDefault((player.ID, kind));
        if (lastMinute != minute)
            mistakes = 0;
        if (!isRight)
        {
            m_Mistakes[(player.ID, kind)] = (minute, mistakes + 1);
            return false;
        }
        if (mistakes < mostMistakes)
            return true;

        // The more mistakes there were, the smaller the chance. So of a million passwords guessed within the minute,
        // only about a hundred are really tried, and yet nobody can lock a player out by a few wrong ones.
        var lot = Hall.Chance.Next(mistakes + 1);
        return lot < mostMistakes;
    }

    /// <summary>
    /// Whether players may choose this account name, provided that nobody has it yet. Phone numbers and the prefixes of
    /// other services are reserved: otherwise a user who first logs on by that phone or service later would be refused,
    /// since the name of his account would be taken.
    /// </summary>
    private static bool IsAllowedName(string name)
    {
        if (!AccountRules.IsName(name))
            return false;
        var isPhone = FishDataInfo.IsCanUsePhone(PhoneIn(name));
        var isOfOtherService = Array.Exists(m_Elsewhere, start => name.StartsWith(start, StringComparison.Ordinal));
        return !isPhone && !isOfOtherService;
    }

    /// <summary>The phone number that a name consists of; 0 if it is no number.</summary>
    private static ulong PhoneIn(string name) =>
        ulong.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var phone) ? phone : 0;

    /// <summary>
    /// Returns the one of these players whose account the password opens, or null. A wrong password counts as a mistake
    /// for each of them.
    /// </summary>
    private Player? FindByPassword(IEnumerable<Player> players, uint[] password, string device)
    {
        Player[] all = [.. players];
        var owner = Array.Find(all, player => player.Account.IsOpenedBy(password));
        if (owner is not null)
        {
            var isAccepted = CheckProof(owner, isRight: true, ProofOf(owner));
            return isAccepted ? owner : null;
        }

        // Only counts the mistakes: CheckProof refuses a wrong password in any case.
        foreach (var player in all)
            CheckProof(player, isRight: false, ProofOf(player));
        return null;

        Proof ProofOf(Player player)
        {
            var isOwnDevice = Utility.IsDevice(device) && device == player.Account.Device;
            return isOwnDevice ? Proof.PasswordAtHome : Proof.Password;
        }
    }

    /// <summary>
    /// All players who have verified this phone. One whose account name is the number comes first, then the others, the
    /// latest log-on first. Empty for 0, which stands for no phone.
    /// </summary>
    private IEnumerable<Player> OfPhone(ulong phone)
    {
        if (phone == 0)
            return [];
        return m_ByID.Values
            .Where(player => player.SeenAccount.Phone == phone)
            .OrderByDescending(player => PhoneIn(player.SeenAccount.Name) == phone)
            .ThenByDescending(static player => player.SeenAccount.LastLogOn);
    }

    private void Add(Player player)
    {
        m_ByID[player.ID] = player;
        m_ByName[player.Account.Name] = player;
        if (player.Account.GuestName.Length > 0)
            m_ByName[player.Account.GuestName] = player;
    }

    /// <summary>
    /// What a player proves his identity with when he logs on or reconnects: a password, a password sent from his own
    /// device, or a reconnect key. Mistakes are counted for each kind, so that wrong guesses of one don't keep the
    /// player from using another.
    /// </summary>
    private enum Proof
    {
        Password,
        PasswordAtHome,
        Key,
    }
}
