using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>The log-on server's half: who may come in. Whoever may gets a pass for the hall.</summary>
public sealed class Accounts : Feature
{
    private const byte LogOn = 1;
    private const byte Registration = 2;
    private const uint WrongCode = 0xFFFFFFFD, TooMany = 0xFFFFFFFF;
    private const int StepsPerPlace = 1000 / Hall.StepTime;

    /// <summary>A pass is shown at once.</summary>
    private const long PassSeconds = 60;

    private const int MostKeys = 20;

    /// <summary>Before the digest of a name that somebody has elsewhere.</summary>
    private const string ChatApp = "WeiXin_", PhoneApp = "tap_", Facebook = "fb_", Google = "gp_";

    private static readonly string[] m_Elsewhere = [ChatApp, PhoneApp, Facebook, Google];

    private readonly Dictionary<string, Player> m_ByName = [];
    private readonly Dictionary<uint, Player> m_ByID = [];
    private readonly Dictionary<uint, (uint Number, string Device, long Until)> m_Passes = [];
    private readonly Dictionary<(uint Player, Proof By), (long Minute, int Sum)> m_Mistakes = [];
    private readonly List<Action> m_Waiting = [];
    private int m_Steps;

    public Accounts(Hall hall) : base(hall)
    {
        foreach (var id in hall.BookFile.OwnersOf<Account>())
            Add(new(hall, id));

        OnLink<CL_Cmd_AccountLogon>(CMD_CL_AccountLogon, (session, cmd) =>
        {
            var player = Known(cmd.AccountName, [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3], cmd.MacAddress);
            if (player?.Account is { GuestName.Length: > 0 } account && account.Name == cmd.AccountName)
            {
                m_ByName.Remove(account.GuestName);
                (account.GuestName, account.GuestPassword) = ("", []);
            }
            Admit(session, player, LogOn, cmd.MacAddress);
        });
        OnLink<CL_Cmd_AccountRsg>(CMD_CL_AccountRsg, (session, cmd) =>
            Admit(session, IsFree(cmd.AccountName) ? Add(cmd.AccountName, [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]) : null, Registration, cmd.MacAddress));
        OnLink<CL_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, OnGuest);
        OnLink<CL_Pkt_PhoneRsg>(CMD_CL_PhoneRsg, OnPhone);
        OnLink<CL_Pkt_BindPhoneLogon>(CMD_CL_BindPhoneLogon, (session, cmd) =>
            Admit(session, Codes.Proves(session, cmd.nPhone, cmd.nCheckCode) ? OfPhone(cmd.nPhone).FirstOrDefault() : null, LogOn, cmd.MacAddress));
        OnLink<CL_Cmd_PhoneSecPwd>(CMD_CL_PhoneSecPwd, (session, cmd) =>
            Admit(session, Known(OfPhone(cmd.PhoneNumber), [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3], cmd.MacAddress), LogOn, cmd.MacAddress));
        OnLink<CL_Pkt_GetAccountByTelphone>(CL_Cmd_GetAccountByTelphone, OnWhoseAccounts);
        OnLink<CL_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, OnNewPassword);
        ListenToOtherServices();
        hall.Stepped += MoveQueue;
    }

    /// <summary>When set, nobody gets in: the user id that says why.</summary>
    public uint? Refusal { get; set; }

    /// <summary>When set, everybody is sent away to fetch this version.</summary>
    public uint? NeededVersion { get; set; }

    /// <summary>Players who wait before the next one; each second one of them gets in.</summary>
    public int Ahead { get; set; }

    /// <summary>New players still have to choose a name.</summary>
    public bool NamesGuests { get; set; }

    private PhoneCodes Codes => Hall.Get<PhoneCodes>();

    /// <summary>Nobody makes himself accounts by the hundred, for what each is given. All come from one address here, that of this machine.</summary>
    private bool IsCrowded => Hall.Config.m_SystemConfig.MaxAccountSameIP is > 0 and var most && State<Daily<Newcomers>>().On(Hall.Day).Sum >= most;

    public Player? Find(string name) => m_ByName.GetValueOrDefault(name);

    public Player? Find(uint userID) => m_ByID.GetValueOrDefault(userID);

    /// <summary>Everybody who has an account here.</summary>
    public IEnumerable<Player> All => m_ByID.Values;

    /// <summary>Null for a link on which nobody has come in, or from which he was thrown out.</summary>
    public Player? PlayerAt(Session session) => Find(session.UserID);

    /// <summary>False when the name is taken. A player without a record begins like all others.</summary>
    public bool TryAdd(Account account, tagRoleInfo? role = null)
    {
        if (m_ByName.ContainsKey(account.Name))
            return false;
        var isNew = role is null;
        // Those of an older hall may have gaps between their numbers.
        role ??= Hall.Get<NewPlayers>().Make(m_ByID.Keys.Append(NewPlayers.FirstUserID - 1).Max() + 1, NamesGuests);
        Hall.BookFile.Put(role.dwUserID, account);
        Hall.BookFile.Put(role.dwUserID, role);
        Add(new(Hall, role.dwUserID));
        if (isNew)
            Hall.Get<NewPlayers>().Equip(m_ByID[role.dwUserID]);
        return true;
    }

    /// <summary>
    /// A guest takes a name and a password of his own. False when somebody has that name. Those that he had open his account until he comes by the new ones:
    /// his device may be gone before it hears of them.
    /// </summary>
    public bool TryRename(Player player, string name, uint[] password)
    {
        var account = player.Account;
        if (!player.Role.IsCanResetAccount || !IsFree(name) || !m_ByName.TryAdd(name, player))
            return account.Name == name && account.Password.AsSpan().SequenceEqual(password);
        (account.GuestName, account.GuestPassword, account.Name, account.Password, player.Role.IsCanResetAccount) = (account.Name, account.Password, name, password, false);
        return true;
    }

    /// <summary>Whoever stands at the door by the old one stays outside, and who is in comes back by his newest key only.</summary>
    internal void ChangePassword(Player player, params uint[] password)
    {
        player.Account.ChangePassword(password);
        m_Passes.Remove(player.ID);
        Hall.Entrance.ForgetLastKey(player);
    }

    /// <summary>A pass is good for one entry, from the device that it was given to.</summary>
    internal Player? TakePass(uint userID, uint number, string device) =>
        m_Passes.TryGetValue(userID, out var pass) && pass.Number == number && pass.Device == device && Hall.Now <= pass.Until && m_Passes.Remove(userID) ? Find(userID) : null;

    /// <summary>Whom a name and a password open. Who has proved his phone is called by its number, too; null for nobody.</summary>
    internal Player? Known(string name, uint[] password, string device = "") =>
        Known(m_ByName.TryGetValue(name, out var called) ? OfPhone(PhoneIn(name)).Prepend(called).Distinct() : OfPhone(PhoneIn(name)), password, device);

    /// <summary>Whether somebody comes back by the key of a link that broke.</summary>
    /// <param name="last">The one by which he came back before; 0 for none.</param>
    internal bool IsKey(Player player, uint key, uint last) => player.Account.Key != 0 && IsProof(player, key != 0 && (key == player.Account.Key || key == last), Proof.Key);

    /// <summary>
    /// Whether somebody may come in as a player by what he shows. After so many mistakes within a minute the lot decides whether it is looked at: of a million
    /// tries about a hundred are, and still nobody keeps a player out by a few wrong ones. Who comes from his own device has mistakes of his own.
    /// </summary>
    private bool IsProof(Player player, bool isRight, Proof by)
    {
        // People choose passwords that can be guessed; the hall's numbers are one of two thousand million.
        var most = by == Proof.Key ? 100 : 10;
        var minute = Hall.Now / 60;
        var (last, mistakes) = m_Mistakes.GetValueOrDefault((player.ID, by));
        mistakes = last == minute ? mistakes : 0;
        if (!isRight)
            m_Mistakes[(player.ID, by)] = (minute, mistakes + 1);
        return isRight && (mistakes < most || Hall.Chance.Next(mistakes + 1) < most);
    }

    /// <summary>Names that belong to whoever proves his phone, or who he is elsewhere, are nobody's to choose: he would find himself in an account of theirs.</summary>
    private static bool IsFree(string name) =>
        AccountRules.IsName(name) && !FishDataInfo.IsCanUsePhone(PhoneIn(name)) && !Array.Exists(m_Elsewhere, start => name.StartsWith(start, StringComparison.Ordinal));

    /// <summary>0 where it is no number.</summary>
    private static ulong PhoneIn(string name) => ulong.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out var phone) ? phone : 0;

    /// <summary>A mistake counts for all whom it could have opened.</summary>
    private Player? Known(IEnumerable<Player> called, uint[] password, string device)
    {
        Player[] all = [.. called];
        if (Array.Find(all, player => player.Account.IsOpenedBy(password)) is { } owner)
            return IsProof(owner, true, Way(owner)) ? owner : null;
        foreach (var player in all)
            IsProof(player, false, Way(player));
        return null;

        Proof Way(Player player) => Utility.IsDevice(device) && device == player.Account.Device ? Proof.PasswordAtHome : Proof.Password;
    }

    /// <summary>All who have proved this phone. Who is called like it comes first, then who played last. Those without a phone belong to nobody's.</summary>
    private IEnumerable<Player> OfPhone(ulong phone) => phone == 0 ? [] : m_ByID.Values.Where(player => player.SeenAccount.Phone == phone)
        .OrderByDescending(player => PhoneIn(player.SeenAccount.Name) == phone).ThenByDescending(static player => player.SeenAccount.LastLogOn);

    private void Add(Player player)
    {
        (m_ByID[player.ID], m_ByName[player.Account.Name]) = (player, player);
        if (player.Account.GuestName.Length > 0)
            m_ByName[player.Account.GuestName] = player;
    }

    private void OnGuest(Session session, CL_Cmd_GetNewAccount cmd)
    {
        if (IsCrowded)
        {
            Admit(session, null, Registration, cmd.MacAddress);
            return;
        }
        // Another book's guest may be remembered on the same device: two of one name would be one account there.
        Player? guest;
        do
            guest = Add($"player_{RandomNumberGenerator.GetInt32(10_000_000, 100_000_000)}", [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]);
        while (guest is null);
        guest.Role.IsCanResetAccount = true;

        // The pass comes last: with it the client hangs up.
        if (Refusal is null && NeededVersion is null)
            session.Send(CMD_LC_GetNewAccount, new LC_Cmd_GetNewAccount
            {
                Result = true,
                NewAccountName = guest.Account.Name,
                PasswordCrc1 = cmd.PasswordCrc1,
                PasswordCrc2 = cmd.PasswordCrc2,
                PasswordCrc3 = cmd.PasswordCrc3,
            });
        Admit(session, guest, Registration, cmd.MacAddress);
    }

    /// <summary>The code proves the phone, so a known one gets in too, whatever device he uses now. That device has a key from then on, and the others keep theirs.</summary>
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
        // Older halls let anybody take a number for a name: who did keeps his account, and his password opens it.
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
            // Whoever has come by the old one has a way back.
            player.Account.Key = 0;
        }
        session.Send(LC_Cmd_ForgetPassword, new LC_Pkt_ForgetPassword { dwUserID = cmd.dwUserID, TELPHONE = cmd.TELPHONE, RESULT = (byte)(isProved ? 1 : 0) });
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

    /// <summary>Who is known elsewhere needs no password here. His name there is told apart by its digest.</summary>
    private void AdmitFrom(string service, Session session, TextList who, byte kind, string device)
    {
        var text = who.Array is { Length: > 2 } bytes ? Encoding.ASCII.GetString(bytes, 2, BinaryPrimitives.ReadUInt16LittleEndian(bytes)) : "";
        var name = $"{service}{Utility.GetMd5(text)[..12]}";
        var known = Find(name);
        if (known is null)
            session.Send(CMD_LC_RsgNewAccount, new LC_Cmd_RsgNewAccount { LogonType = kind });
        // Older halls let anybody take such a name, with a password.
        var isAnothers = known is { Account: { Password.Length: > 0, IsFromElsewhere: false } };
        Admit(session, text.Length == 0 || isAnothers ? null : known ?? Add(name, []), known is null ? Registration : LogOn, device);
    }

    /// <summary>Null when the name is taken, or too many have come today.</summary>
    private Player? Add(string name, uint[] password)
    {
        if (IsCrowded || !TryAdd(new() { Name = name, Password = password }))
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
            session.Send(CMD_LC_LogonQueueWrite, new LC_Cmd_LogonQueueWrite { WriteIndex = (uint)Ahead, WriteSec = (uint)Ahead });
            m_Waiting.Add(() => Admit(session, player, kind, device));
            return;
        }
        if (Refusal is not null || player is null)
        {
            Refuse(session, Refusal ?? (kind == Registration && IsCrowded ? TooMany : 0), kind);
            return;
        }
        player.Account.LastLogOn = Hall.Now;
        if (Utility.IsDevice(device))
            player.Account.Device = device;
        m_Passes[player.ID] = (Hall.NewKey(), device, Hall.Now + PassSeconds);
        session.Send(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID
        {
            dwUserID = player.ID,
            dwOnlyID = m_Passes[player.ID].Number,
            GateIp = Hall.Loopback,
            GatePort = Hall.GatePort,
            GameIp = Hall.Loopback,
            GamePort = Hall.GatePort,
            LogonTypeID = kind,
        });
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

    /// <summary>What somebody shows to come in. Each has mistakes of its own: who tries one keeps nobody from using another.</summary>
    private enum Proof
    {
        Password,
        PasswordAtHome,
        Key,
    }

    /// <summary>Of one day.</summary>
    private sealed class Newcomers
    {
        public int Sum { get; set; }
    }
}
