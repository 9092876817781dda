using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>
/// The accounts, and the commands of the log-on server. A client that logs on gets a pass, with which it enters the
/// hall.
/// </summary>
public sealed class Accounts : Feature
{
    private const byte LogOn = 1;
    private const byte Registration = 2;
    private const uint WrongCode = 0xFFFFFFFD;
    private const uint TooMany = 0xFFFFFFFF;
    private const int StepsPerPlace = 1000 / Hall.StepTime;

    /// <summary>How long a pass is valid. Clients use theirs at once.</summary>
    private const long PassSeconds = 60;

    private const int MostKeys = 20;

    /// <summary>
    /// Prefixes of the account names of players who log on through other services. A digest of the player's name at
    /// that service follows.
    /// </summary>
    private const string ChatApp = "WeiXin_";
    private const string PhoneApp = "tap_";
    private const string Facebook = "fb_";
    private const string Google = "gp_";

    private static readonly string[] m_Elsewhere = [ChatApp, PhoneApp, Facebook, Google];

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
            Add(new(hall, id));

        OnLink<CL_Cmd_AccountLogon>(CMD_CL_AccountLogon, (session, cmd) =>
        {
            var player = Known(cmd.AccountName, [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3], cmd.MacAddress);
            if (player?.Account is { GuestName.Length: > 0 } account && account.Name == cmd.AccountName)
            {
                m_ByName.Remove(account.GuestName);
                account.GuestName = "";
                account.GuestPassword = [];
            }
            Admit(session, player, LogOn, cmd.MacAddress);
        });
        OnLink<CL_Cmd_AccountRsg>(CMD_CL_AccountRsg, (session, cmd) =>
            Admit(
                session,
                IsAllowedName(cmd.AccountName)
                    ? Add(cmd.AccountName, [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3])
                    : null,
                Registration,
                cmd.MacAddress
            )
        );
        OnLink<CL_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, OnGuest);
        OnLink<CL_Pkt_PhoneRsg>(CMD_CL_PhoneRsg, OnPhone);
        OnLink<CL_Pkt_BindPhoneLogon>(CMD_CL_BindPhoneLogon, (session, cmd) =>
            Admit(
                session,
                Codes.Proves(session, cmd.nPhone, cmd.nCheckCode) ? OfPhone(cmd.nPhone).FirstOrDefault() : null,
                LogOn,
                cmd.MacAddress
            )
        );
        OnLink<CL_Cmd_PhoneSecPwd>(CMD_CL_PhoneSecPwd, (session, cmd) =>
            Admit(
                session,
                Known(OfPhone(cmd.PhoneNumber), [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3], cmd.MacAddress),
                LogOn,
                cmd.MacAddress
            )
        );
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

    /// <summary>
    /// True if today's limit of new accounts for one IP address is reached. Without it somebody could create hundreds
    /// of them for the items that each new player gets. The limit holds for all players together, since they all have
    /// this machine's address.
    /// </summary>
    private bool IsAccountLimitReached =>
        Hall.Config.m_SystemConfig.MaxAccountSameIP is > 0 and var most
        && State<Daily<Newcomers>>().On(Hall.Day).Sum >= most;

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
        // One above the highest ID, since the IDs of an older hall may have gaps.
        role ??= Hall.Get<NewPlayers>()
            .Make(m_ByID.Keys.Append(NewPlayers.FirstUserID - 1).Max() + 1, MustChooseNickname);
        Hall.BookFile.Put(role.dwUserID, account);
        Hall.BookFile.Put(role.dwUserID, role);
        Add(new(Hall, role.dwUserID));
        if (isNew)
            Hall.Get<NewPlayers>().Equip(m_ByID[role.dwUserID]);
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
        if (!player.Role.IsCanResetAccount || !IsAllowedName(name) || !m_ByName.TryAdd(name, player))
            return account.Name == name && account.Password.AsSpan().SequenceEqual(password);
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
    internal Player? TakePass(uint userID, uint number, string device) =>
        m_Passes.TryGetValue(userID, out var pass)
        && pass.Number == number
        && pass.Device == device
        && Hall.Now <= pass.Until
        && m_Passes.Remove(userID)
            ? Find(userID)
            : null;

    /// <summary>
    /// Returns the player who has this name and password; null if there is none. After too many mistakes it may return
    /// null for the right password, too. A player who has verified his phone can use its number as his name.
    /// </summary>
    internal Player? Known(string name, uint[] password, string device = "") =>
        Known(
            m_ByName.TryGetValue(name, out var called)
                ? OfPhone(PhoneIn(name)).Prepend(called).Distinct()
                : OfPhone(PhoneIn(name)),
            password,
            device
        );

    /// <summary>Whether a player may reconnect with this key after a lost connection.</summary>
    /// <param name="last">The key of his previous reconnect, which is still valid; 0 if there is none.</param>
    internal bool IsKey(Player player, uint key, uint last) =>
        player.Account.Key != 0 && IsProof(player, key != 0 && (key == player.Account.Key || key == last), Proof.Key);

    /// <summary>
    /// Whether a password or key is accepted: it must be right, and after too many mistakes within a minute chance
    /// decides whether it counts. So of a million passwords guessed in that minute only about a hundred are really
    /// tried, and yet nobody can lock a player out by a few wrong ones. Mistakes from the player's own device are
    /// counted separately.
    /// </summary>
    private bool IsProof(Player player, bool isRight, Proof by)
    {
        // Keys allow more mistakes than passwords: people choose passwords that can be guessed, but a key is one of two
        // thousand million random numbers.
        var most = by == Proof.Key ? 100 : 10;
        var minute = Hall.Now / 60;
        var (last, mistakes) = m_Mistakes.GetValueOrDefault((player.ID, by));
        mistakes = last == minute ? mistakes : 0;
        if (!isRight)
            m_Mistakes[(player.ID, by)] = (minute, mistakes + 1);
        return isRight && (mistakes < most || Hall.Chance.Next(mistakes + 1) < most);
    }

    /// <summary>
    /// Whether players may choose this account name, provided that nobody has it yet. Phone numbers and the prefixes of
    /// other services are reserved: otherwise a user who first logs on by that phone or service later would be refused,
    /// since the name of his account would be taken.
    /// </summary>
    private static bool IsAllowedName(string name) =>
        AccountRules.IsName(name)
        && !FishDataInfo.IsCanUsePhone(PhoneIn(name))
        && !Array.Exists(m_Elsewhere, start => name.StartsWith(start, StringComparison.Ordinal));

    /// <summary>The phone number that a name consists of; 0 if it is no number.</summary>
    private static ulong PhoneIn(string name) =>
        ulong.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var phone) ? phone : 0;

    /// <summary>
    /// Returns the one of these players whose account the password opens, or null. A wrong password counts as a mistake
    /// for each of them.
    /// </summary>
    private Player? Known(IEnumerable<Player> called, uint[] password, string device)
    {
        Player[] all = [.. called];
        if (Array.Find(all, player => player.Account.IsOpenedBy(password)) is { } owner)
            return IsProof(owner, true, Way(owner)) ? owner : null;
        foreach (var player in all)
            IsProof(player, false, Way(player));
        return null;

        Proof Way(Player player) =>
            Utility.IsDevice(device) && device == player.Account.Device ? Proof.PasswordAtHome : Proof.Password;
    }

    /// <summary>
    /// All players who have verified this phone. One whose account name is the number comes first, then the others, the
    /// latest log-on first. Empty for 0, which stands for no phone.
    /// </summary>
    private IEnumerable<Player> OfPhone(ulong phone) =>
        phone == 0
            ? []
            : m_ByID
                .Values.Where(player => player.SeenAccount.Phone == phone)
                .OrderByDescending(player => PhoneIn(player.SeenAccount.Name) == phone)
                .ThenByDescending(static player => player.SeenAccount.LastLogOn);

    private void Add(Player player)
    {
        m_ByID[player.ID] = player;
        m_ByName[player.Account.Name] = player;
        if (player.Account.GuestName.Length > 0)
            m_ByName[player.Account.GuestName] = player;
    }

    private void OnGuest(Session session, CL_Cmd_GetNewAccount cmd)
    {
        if (IsAccountLimitReached)
        {
            Admit(session, null, Registration, cmd.MacAddress);
            return;
        }
        // A random name, not a numbered one: a device may remember guests of several databases, and would take two
        // guests of the same name for one account.
        Player? guest;
        do guest = Add(
            $"player_{RandomNumberGenerator.GetInt32(10_000_000, 100_000_000)}",
            [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]
        );
        while (guest is null);
        guest.Role.IsCanResetAccount = true;

        // Must precede the pass: the client disconnects when it gets that.
        if (Refusal is null && NeededVersion is null)
            session.Send(
                CMD_LC_GetNewAccount,
                new LC_Cmd_GetNewAccount
                {
                    Result = true,
                    NewAccountName = guest.Account.Name,
                    PasswordCrc1 = cmd.PasswordCrc1,
                    PasswordCrc2 = cmd.PasswordCrc2,
                    PasswordCrc3 = cmd.PasswordCrc3,
                }
            );
        Admit(session, guest, Registration, cmd.MacAddress);
    }

    /// <summary>
    /// Logs a player on by his phone number and the code that was sent to it, and creates an account if the number is
    /// new. The code is proof enough, so a known player gets in from any device. The password that the device sends is
    /// valid for this account from then on, like those of his other devices.
    /// </summary>
    private void OnPhone(Session session, CL_Pkt_PhoneRsg cmd)
    {
        var phone = PhoneIn(cmd.AccountName);
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        if (!FishDataInfo.IsCanUsePhone(phone) || !Codes.Proves(session, phone, cmd.iCheckCode))
        {
            Refuse(session, WrongCode, Registration);
            return;
        }
        var known = OfPhone(phone).FirstOrDefault();
        // Add also fails if an account that hasn't verified this phone has the number as its name: older halls let
        // anybody choose one. The account stays its owner's, and his password opens it.
        var player = known ?? Add(phone.ToString(CultureInfo.InvariantCulture), password);
        if (player is not null)
        {
            player.Account.Phone = phone;
            if (!player.Account.IsOpenedBy(password))
                player.Account.Keys.Add(password);
            if (player.Account.Keys.Count > MostKeys)
                player.Account.Keys.RemoveAt(0);
        }
        Admit(session, player, known is null ? Registration : LogOn, cmd.MacAddress);
    }

    private void OnWhoseAccounts(Session session, CL_Pkt_GetAccountByTelphone cmd)
    {
        var accounts = OfPhone((ulong)cmd.TELPHONE).Take(FishDataInfo.Max_Account).ToArray();
        var reply = new LC_Pkt_GetAccountByTelphone
        {
            iTelephone = cmd.TELPHONE,
            bSum = (byte)accounts.Length,
            iUserIDArray = new uint[FishDataInfo.Max_Account],
            szAccountName = new char[FishDataInfo.Max_Account * FishDataInfo.Max_AccountName],
        };
        for (var i = 0; i < accounts.Length; i++)
        {
            var name = accounts[i].Account.Name;
            reply.iUserIDArray[i] = accounts[i].ID;
            name.CopyTo(0, reply.szAccountName, i * FishDataInfo.Max_AccountName, name.Length);
        }
        session.Send(LC_Cmd_GetAccountByTelphone, reply);
    }

    private void OnNewPassword(Session session, CL_Pkt_ForgetPassword cmd)
    {
        var player = OfPhone((ulong)cmd.TELPHONE).FirstOrDefault(player => player.ID == cmd.dwUserID);
        var isProved = player is not null && Codes.Proves(session, (ulong)cmd.TELPHONE, cmd.CHECKCODE);
        if (isProved)
        {
            player!.Account.IsFromElsewhere |= player.Account.Password.Length == 0;
            ChangePassword(player, cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3);
            // Makes the newest reconnect key invalid, too: somebody who has logged on with the old password may have
            // it.
            player.Account.Key = 0;
        }
        session.Send(
            LC_Cmd_ForgetPassword,
            new LC_Pkt_ForgetPassword
            {
                dwUserID = cmd.dwUserID,
                TELPHONE = cmd.TELPHONE,
                RESULT = (byte)(isProved ? 1 : 0),
            }
        );
    }

    private void ListenToOtherServices()
    {
        OnLink<CL_Cmd_WeiXinLogon>(CMD_CL_WeiXinLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_WeiXinLogon, new LC_Cmd_WeiXinLogon { Result = true });
            AdmitFrom(ChatApp, session, cmd.CodeInfo, 2, cmd.MacAddress);
        });
        OnLink<CL_Pkt_ShanYanLogon>(CMD_CL_ShanYanLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_ShanYanlLogon, new LC_Pkt_ShanYanLogon { Result = true });
            AdmitFrom(PhoneApp, session, cmd.CodeInfo, 3, cmd.MacAddress);
        });
        OnLink<CL_Pkt_FacebookLogon>(CMD_CL_FacebookLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_FacebookLogon, new LC_Pkt_FacebookLogon { Result = true });
            AdmitFrom(Facebook, session, cmd.CodeInfo, 3, cmd.MacAddress);
        });
        OnLink<CL_Pkt_GoogleLogon>(CMD_CL_GoogleLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_GoogleLogon, new LC_Pkt_GoogleLogon { Result = true });
            AdmitFrom(Google, session, cmd.CodeInfo, 3, cmd.MacAddress);
        });
    }

    /// <summary>
    /// Logs on a user of another service, without a password. His account's name is made from a digest of his name
    /// there.
    /// </summary>
    private void AdmitFrom(string service, Session session, TextList who, byte kind, string device)
    {
        var text = who.Array is { Length: > 2 } bytes
            ? Encoding.ASCII.GetString(bytes, 2, BinaryPrimitives.ReadUInt16LittleEndian(bytes))
            : "";
        var name = $"{service}{Utility.GetMd5(text)[..12]}";
        var known = Find(name);
        if (known is null)
            session.Send(CMD_LC_RsgNewAccount, new LC_Cmd_RsgNewAccount { LogonType = kind });
        // Older halls let anybody choose a name with the prefix of a service. An account that was created with a
        // password is therefore somebody else's.
        var isAnothers = known is { Account: { Password.Length: > 0, IsFromElsewhere: false } };
        Admit(
            session,
            text.Length == 0 || isAnothers ? null : known ?? Add(name, []),
            known is null ? Registration : LogOn,
            device
        );
    }

    /// <summary>
    /// Creates an account. Returns null if the name is taken, or if today's limit of new accounts is reached.
    /// </summary>
    private Player? Add(string name, uint[] password)
    {
        if (IsAccountLimitReached || !TryAdd(new() { Name = name, Password = password }))
            return null;
        State<Daily<Newcomers>>().On(Hall.Day).Sum++;
        return Find(name);
    }

    private void Admit(Session session, Player? player, byte kind, string device)
    {
        if (NeededVersion is { } version)
        {
            session.Send(CMD_LC_CheckVersionError, new LC_Cmd_CheckVersionError { VersionID = version });
            return;
        }
        if (player?.Account.FrozenUntil > Hall.Now)
        {
            session.Send(CMD_LC_AccountIsFreeze, new LC_Cmd_AccountIsFreeze { EndTime = player.Account.FrozenUntil });
            return;
        }
        if (Ahead > 0)
        {
            session.Send(
                CMD_LC_LogonQueueWrite,
                new LC_Cmd_LogonQueueWrite { WriteIndex = (uint)Ahead, WriteSec = (uint)Ahead }
            );
            m_Waiting.Add(() => Admit(session, player, kind, device));
            return;
        }
        if (Refusal is not null || player is null)
        {
            Refuse(session, Refusal ?? (kind == Registration && IsAccountLimitReached ? TooMany : 0), kind);
            return;
        }
        player.Account.LastLogOn = Hall.Now;
        if (Utility.IsDevice(device))
            player.Account.Device = device;
        m_Passes[player.ID] = (Hall.NewKey(), device, Hall.Now + PassSeconds);
        session.Send(
            CMD_LC_AccountOnlyID,
            new LC_Cmd_AccountOnlyID
            {
                dwUserID = player.ID,
                dwOnlyID = m_Passes[player.ID].Number,
                GateIp = Hall.Loopback,
                GatePort = Hall.GatePort,
                GameIp = Hall.Loopback,
                GamePort = Hall.GatePort,
                LogonTypeID = kind,
            }
        );
    }

    private static void Refuse(Session session, uint why, byte kind) =>
        session.Send(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID { dwUserID = why, LogonTypeID = kind });

    private void MoveQueue()
    {
        if (Ahead == 0 || ++m_Steps % StepsPerPlace != 0 || --Ahead > 0)
            return;

        var next = m_Waiting.ToArray();
        m_Waiting.Clear();
        Array.ForEach(next, admit => admit());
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

    /// <summary>The number of accounts created in one day.</summary>
    private sealed class Newcomers
    {
        public int Sum { get; set; }
    }
}
