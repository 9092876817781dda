using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>The log-on server's half: who may come in. Whoever may gets a pass for the hall.</summary>
public sealed class Accounts
{
    private const byte LogOn = 1;
    private const byte Registration = 2;
    private const uint WrongCode = 0xFFFFFFFD;
    private const int StepsPerPlace = 1000 / Hall.StepTime;

    private readonly Hall m_Hall;
    private readonly AccountBook m_Book;
    private readonly Dictionary<uint, uint> m_Passes = [];
    private readonly List<Action> m_Waiting = [];
    private int m_Steps;

    internal Accounts(Hall hall, string? file)
    {
        m_Hall = hall;
        m_Book = new(file);
        hall.On<CL_Cmd_AccountLogon>(CMD_CL_AccountLogon, (session, cmd) =>
            Admit(session, Known(Find(cmd.AccountName), [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]), LogOn));
        hall.On<CL_Cmd_AccountRsg>(CMD_CL_AccountRsg, (session, cmd) =>
            Admit(session, Add(cmd.AccountName, [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]), Registration));
        hall.On<CL_Cmd_GetNewAccount>(CMD_CL_GetNewAccount, OnGuest);
        hall.On<CL_Pkt_PhoneRsg>(CMD_CL_PhoneRsg, OnPhone);
        hall.On<CL_Pkt_BindPhoneLogon>(CMD_CL_BindPhoneLogon, (session, cmd) =>
            Admit(session, cmd.nCheckCode == PhoneCodes.Of(cmd.nPhone) ? OfPhone(cmd.nPhone).FirstOrDefault() : null, LogOn));
        hall.On<CL_Cmd_PhoneSecPwd>(CMD_CL_PhoneSecPwd, (session, cmd) =>
        {
            uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
            Admit(session, OfPhone(cmd.PhoneNumber).FirstOrDefault(account => Known(account, password) is not null), LogOn);
        });
        hall.On<CL_Pkt_GetAccountByTelphone>(CL_Cmd_GetAccountByTelphone, OnWhoseAccounts);
        hall.On<CL_Pkt_ForgetPassword>(CL_Cmd_ForgetPassword, OnNewPassword);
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

    public Account? Find(string name) => m_Book.Find(name);

    public Account? Find(uint userID) => m_Book.Find(userID);

    /// <summary>False when the name is taken. A player without a record begins like all others.</summary>
    public bool TryAdd(Account account)
    {
        if (account.Role.dwUserID == 0)
            account.Role = NewPlayers.Make(m_Book.All.Count(), m_Hall.Chance, NamesGuests, m_Hall.SpeaksEnglish);
        if (!m_Book.TryAdd(account))
            return false;
        Save();
        return true;
    }

    public void Save() => m_Book.Save();

    /// <summary>A pass is good for one entry.</summary>
    internal Account? TakePass(uint userID, uint pass) =>
        m_Passes.GetValueOrDefault(userID) == pass && m_Passes.Remove(userID) ? Find(userID) : null;

    private static Account? Known(Account? account, uint[] password) => account?.Password.AsSpan().SequenceEqual(password) == true ? account : null;

    private IEnumerable<Account> OfPhone(ulong phone) => m_Book.All.Where(account => account.Phone == phone);

    private void OnGuest(Session session, CL_Cmd_GetNewAccount cmd)
    {
        Account? guest = null;
        for (var number = m_Book.All.Count() + 1; guest is null; number++)
            guest = Add($"player_{number}", [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3]);
        guest.Role.IsCanResetAccount = true;

        // The pass comes last: with it the client hangs up.
        if (Refusal is null && NeededVersion is null)
            session.Send(CMD_LC_GetNewAccount, new LC_Cmd_GetNewAccount
            {
                Result = true,
                NewAccountName = guest.Name,
                PasswordCrc1 = cmd.PasswordCrc1,
                PasswordCrc2 = cmd.PasswordCrc2,
                PasswordCrc3 = cmd.PasswordCrc3,
            });
        Admit(session, guest, Registration);
    }

    /// <summary>The code proves the phone, so a known one gets in too, whatever device he uses now.</summary>
    private void OnPhone(Session session, CL_Pkt_PhoneRsg cmd)
    {
        var phone = ulong.TryParse(cmd.AccountName, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        if (cmd.iCheckCode != PhoneCodes.Of(phone))
        {
            Refuse(session, WrongCode, Registration);
            return;
        }
        var isNew = Find(cmd.AccountName) is null;
        var account = Find(cmd.AccountName) ?? Add(cmd.AccountName, password)!;
        (account.Phone, account.Password) = (phone, password);
        Admit(session, account, isNew ? Registration : LogOn);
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
            reply.iUserIDArray[i] = accounts[i].Role.dwUserID;
            accounts[i].Name.CopyTo(0, reply.szAccountName, i * FishDataInfo.Max_AccountName, accounts[i].Name.Length);
        }
        session.Send(LC_Cmd_GetAccountByTelphone, reply);
    }

    private void OnNewPassword(Session session, CL_Pkt_ForgetPassword cmd)
    {
        var account = OfPhone((ulong)cmd.TELPHONE).FirstOrDefault(account => account.Role.dwUserID == cmd.dwUserID);
        var isProved = account is not null && cmd.CHECKCODE == PhoneCodes.Of(account.Phone);
        if (isProved)
        {
            account!.Password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
            Save();
        }
        session.Send(LC_Cmd_ForgetPassword, new LC_Pkt_ForgetPassword { dwUserID = cmd.dwUserID, TELPHONE = cmd.TELPHONE, RESULT = (byte)(isProved ? 1 : 0) });
    }

    private void ListenToOtherServices()
    {
        m_Hall.On<CL_Cmd_WeiXinLogon>(CMD_CL_WeiXinLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_WeiXinLogon, new LC_Cmd_WeiXinLogon { Result = true });
            AdmitFrom("WeiXin", session, cmd.CodeInfo, 2);
        });
        m_Hall.On<CL_Pkt_ShanYanLogon>(CMD_CL_ShanYanLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_ShanYanlLogon, new LC_Pkt_ShanYanLogon { Result = true });
            AdmitFrom("tap", session, cmd.CodeInfo, 3);
        });
        m_Hall.On<CL_Pkt_FacebookLogon>(CMD_CL_FacebookLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_FacebookLogon, new LC_Pkt_FacebookLogon { Result = true });
            AdmitFrom("fb", session, cmd.CodeInfo, 3);
        });
        m_Hall.On<CL_Pkt_GoogleLogon>(CMD_CL_GoogleLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_GoogleLogon, new LC_Pkt_GoogleLogon { Result = true });
            AdmitFrom("gp", session, cmd.CodeInfo, 3);
        });
    }

    /// <summary>Who is known elsewhere needs no password here. His name there is told apart by its digest.</summary>
    private void AdmitFrom(string service, Session session, TextList who, byte kind)
    {
        var text = who.Array is { Length: > 2 } bytes ? Encoding.ASCII.GetString(bytes, 2, BinaryPrimitives.ReadUInt16LittleEndian(bytes)) : "";
        var name = $"{service}_{Utility.GetMd5(text)[..12]}";
        var known = Find(name);
        if (known is null)
            session.Send(CMD_LC_RsgNewAccount, new LC_Cmd_RsgNewAccount { LogonType = kind });
        Admit(session, text.Length == 0 ? null : known ?? Add(name, []), known is null ? Registration : LogOn);
    }

    /// <summary>Null when the name is taken.</summary>
    private Account? Add(string name, uint[] password)
    {
        var account = new Account { Name = name, Password = password };
        return TryAdd(account) ? account : null;
    }

    private void Admit(Session session, Account? account, byte kind)
    {
        if (NeededVersion is { } version)
        {
            session.Send(CMD_LC_CheckVersionError, new LC_Cmd_CheckVersionError { VersionID = version });
            return;
        }
        if (account?.FrozenUntil > m_Hall.Now)
        {
            session.Send(CMD_LC_AccountIsFreeze, new LC_Cmd_AccountIsFreeze { EndTime = account.FrozenUntil });
            return;
        }
        if (Ahead > 0)
        {
            session.Send(CMD_LC_LogonQueueWrite, new LC_Cmd_LogonQueueWrite { WriteIndex = (uint)Ahead, WriteSec = (uint)Ahead });
            m_Waiting.Add(() => Admit(session, account, kind));
            return;
        }
        if (Refusal is not null || account is null)
        {
            Refuse(session, Refusal ?? 0, kind);
            return;
        }
        var userID = account.Role.dwUserID;
        m_Passes[userID] = m_Hall.NewKey();
        session.Send(CMD_LC_AccountOnlyID, new LC_Cmd_AccountOnlyID
        {
            dwUserID = userID,
            dwOnlyID = m_Passes[userID],
            GateIp = Hall.Loopback,
            GatePort = m_Hall.GatePort,
            GameIp = Hall.Loopback,
            GamePort = m_Hall.GatePort,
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
}
