using System.Globalization;
using System.Security.Cryptography;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>The handlers of the log-on server's commands, and the queue in which clients wait for a pass.</summary>
public sealed partial class Accounts
{
    private Newcomers NewcomersToday => State<Daily<Newcomers>>().On(Hall.Day);

    /// <summary>
    /// True if today's limit of new accounts for one IP address is reached. Without it somebody could create hundreds
    /// of them for the items that each new player gets. The limit holds for all players together, since they all have
    /// this machine's address.
    /// </summary>
    private bool IsAccountLimitReached
    {
        get
        {
            // 0 for no limit.
            var most = Hall.Config.m_SystemConfig.MaxAccountSameIP;
            return most > 0 && NewcomersToday.Sum >= most;
        }
    }

    private void OnLogOn(Session session, CL_Cmd_AccountLogon cmd)
    {
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        var player = FindByPassword(cmd.AccountName, password, cmd.MacAddress);
        // A former guest who logs on by his new name doesn't need the old one any more.
        if (player is not null && player.Account.Name == cmd.AccountName)
            ForgetGuestName(player.Account);
        Admit(session, player, LogOn, cmd.MacAddress);
    }

    /// <summary>Makes a former guest's old name and password invalid. Does nothing for other players.</summary>
    private void ForgetGuestName(Account account)
    {
        if (account.GuestName.Length == 0)
            return;

        m_ByName.Remove(account.GuestName);
        account.GuestName = "";
        account.GuestPassword = [];
    }

    private void OnRegister(Session session, CL_Cmd_AccountRsg cmd)
    {
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        Player? player = null;
        if (IsAllowedName(cmd.AccountName))
            player = Add(cmd.AccountName, password);
        // Refuses the user if he has got no account.
        Admit(session, player, Registration, cmd.MacAddress);
    }

    private void OnGuest(Session session, CL_Cmd_GetNewAccount cmd)
    {
        if (IsAccountLimitReached)
        {
            Admit(session, null, Registration, cmd.MacAddress);
            return;
        }
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        Player? guest = null;
        while (guest is null)
        {
            // A random name, not a numbered one: a device may remember guests of several databases, and would take two
            // guests of the same name for one account.
            var name = $"player_{RandomNumberGenerator.GetInt32(10_000_000, 100_000_000)}";
            guest = Add(name, password);
        }
        guest.Role.IsCanResetAccount = true;

        // Must precede the pass: the client disconnects when it gets that.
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

    /// <summary>
    /// Logs a player on by his phone number and the code that was sent to it, and creates an account if the number is
    /// new. The code is proof enough, so a known player gets in from any device. The password that the device sends is
    /// valid for this account from then on, like those of his other devices.
    /// </summary>
    private void OnPhone(Session session, CL_Pkt_PhoneRsg cmd)
    {
        var phone = PhoneIn(cmd.AccountName);
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        var isProved = false;
        if (FishDataInfo.IsCanUsePhone(phone))
            isProved = Codes.Proves(session, phone, cmd.iCheckCode);
        if (!isProved)
        {
            Refuse(session, WrongCode, Registration);
            return;
        }
        var known = OfPhone(phone).FirstOrDefault();
        // Older halls let anybody choose a phone number as his account's name, without verifying it. If somebody has
        // chosen this one, Add fails: the account stays his, and only his password opens it.
        var accountName = phone.ToString(CultureInfo.InvariantCulture);
        var player = known ?? Add(accountName, password);
        if (player is not null)
        {
            player.Account.Phone = phone;
            if (!player.Account.IsOpenedBy(password))
                player.Account.Keys.Add(password);
            if (player.Account.Keys.Count > MostKeys)
                player.Account.Keys.RemoveAt(0);
        }
        // Refuses the user if he has no account.
        Admit(session, player, known is null ? Registration : LogOn, cmd.MacAddress);
    }

    /// <summary>
    /// Logs a player on by his phone number and the code that was sent to it. Unlike <see cref="OnPhone"/>, this
    /// creates no account.
    /// </summary>
    private void OnKnownPhone(Session session, CL_Pkt_BindPhoneLogon cmd)
    {
        var isProved = Codes.Proves(session, cmd.nPhone, cmd.nCheckCode);
        var player = isProved ? OfPhone(cmd.nPhone).FirstOrDefault() : null;
        Admit(session, player, LogOn, cmd.MacAddress);
    }

    private void OnPhoneAndPassword(Session session, CL_Cmd_PhoneSecPwd cmd)
    {
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        var player = FindByPassword(OfPhone(cmd.PhoneNumber), password, cmd.MacAddress);
        Admit(session, player, LogOn, cmd.MacAddress);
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
            reply.iUserIDArray[i] = accounts[i].ID;
            var name = accounts[i].Account.Name;
            var nameStart = i * FishDataInfo.Max_AccountName;
            name.CopyTo(0, reply.szAccountName, nameStart, name.Length);
        }
        session.Send(LC_Cmd_GetAccountByTelphone, reply);
    }

    private void OnNewPassword(Session session, CL_Pkt_ForgetPassword cmd)
    {
        var player = OfPhone((ulong)cmd.TELPHONE).FirstOrDefault(player => player.ID == cmd.dwUserID);
        var isProved = false;
        if (player is not null)
            isProved = Codes.Proves(session, (ulong)cmd.TELPHONE, cmd.CHECKCODE);
        if (isProved)
        {
            var account = player!.Account;
            // An account without a password belongs to a user of another service, who must still get in from there.
            if (account.Password.Length == 0)
                account.IsFromElsewhere = true;
            ChangePassword(player, cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3);
            // Makes the newest reconnect key invalid, too: somebody who has logged on with the old password may have
            // it.
            account.Key = 0;
        }
        session.Send(LC_Cmd_ForgetPassword, new LC_Pkt_ForgetPassword
        {
            dwUserID = cmd.dwUserID,
            TELPHONE = cmd.TELPHONE,
            RESULT = (byte)(isProved ? 1 : 0),
        });
    }

    /// <summary>
    /// Creates an account. Returns null if the name is taken, or if today's limit of new accounts is reached.
    /// </summary>
    private Player? Add(string name, uint[] password)
    {
        if (IsAccountLimitReached)
            return null;
        if (!TryAdd(new() { Name = name, Password = password }))
            return null;
        NewcomersToday.Sum++;
        return Find(name);
    }

    /// <summary>
    /// Gives a client a pass for the hall, or tells it why it gets none. While there is a queue, it has to wait for the
    /// answer.
    /// </summary>
    /// <param name="player">Null if the account couldn't be opened or created.</param>
    /// <param name="kind"><see cref="LogOn"/> or <see cref="Registration"/>.</param>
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
            // The queue gets shorter by one player each second.
            session.Send(
                CMD_LC_LogonQueueWrite,
                new LC_Cmd_LogonQueueWrite { WriteIndex = (uint)Ahead, WriteSec = (uint)Ahead }
            );
            // MoveQueue calls this when nobody is ahead any more, so the client gets past this point then.
            m_Waiting.Add(() => Admit(session, player, kind, device));
            return;
        }

        if (Refusal is { } refusal)
            Refuse(session, refusal, kind);
        else if (player is not null)
            GivePass(session, player, kind, device);
        else if (kind == Registration && IsAccountLimitReached)
            Refuse(session, TooMany, kind);
        else
            Refuse(session, NoAccount, kind);
    }

    private void GivePass(Session session, Player player, byte kind, string device)
    {
        player.Account.LastLogOn = Hall.Now;
        if (Utility.IsDevice(device))
            player.Account.Device = device;
        var number = Hall.NewKey();
        m_Passes[player.ID] = (number, device, Hall.Now + PassSeconds);
        session.Send(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID
        {
            dwUserID = player.ID,
            dwOnlyID = number,
            GateIp = Hall.Loopback,
            GatePort = Hall.GatePort,
            GameIp = Hall.Loopback,
            GamePort = Hall.GatePort,
            LogonTypeID = kind,
        });
    }

    /// <summary>Refuses a log-on. The client gets the reason in place of a user ID.</summary>
    private static void Refuse(Session session, uint reason, byte kind) =>
        session.Send(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID { dwUserID = reason, LogonTypeID = kind });

    private void MoveQueue()
    {
        if (Ahead == 0)
            return;
        m_Steps++;
        if (m_Steps % StepsPerPlace != 0)
            return;
        Ahead--;
        if (Ahead > 0)
            return;

        var next = m_Waiting.ToArray();
        m_Waiting.Clear();
        foreach (var admit in next)
            admit();
    }

    /// <summary>The number of accounts created in one day.</summary>
    private sealed class Newcomers
    {
        public int Sum { get; set; }
    }
}
