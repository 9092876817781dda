using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>Who may come in: accounts, guests, and the pass that the log-on server gives and the hall asks for.</summary>
public sealed class Accounts
{
    private const byte LogOn = 1;
    private const byte Registration = 2;
    private const uint Loopback = 0x0100007F;
    private const int StepsPerPlace = 1000 / Hall.StepTime;

    private readonly Hall m_Hall;
    private readonly Dictionary<string, Account> m_Accounts = [];
    private readonly Dictionary<uint, uint> m_Passes = [];
    private readonly List<Action> m_Waiting = [];
    private int m_Guests;
    private int m_Steps;

    private sealed record Account(uint UserID, (uint, uint, uint) Password);

    public Accounts(Hall hall)
    {
        m_Hall = hall;
        hall.On<CL_Cmd_AccountLogon>(NetCmdType.CMD_CL_AccountLogon, OnLogOn);
        hall.On<CL_Cmd_AccountRsg>(NetCmdType.CMD_CL_AccountRsg, OnRegister);
        hall.On<CL_Cmd_GetNewAccount>(NetCmdType.CMD_CL_GetNewAccount, OnGuest);
        hall.On<CL_Cmd_AccountOnlyID>(NetCmdType.CMD_CL_AccountOnlyID, OnEnter);
        hall.Stepped += MoveQueue;
    }

    /// <summary>When set, nobody gets in: the user id that says why.</summary>
    public uint? Refusal { get; set; }

    /// <summary>Players who wait before the next one; each second one of them gets in.</summary>
    public int Ahead { get; set; }

    private void OnLogOn(Session session, CL_Cmd_AccountLogon cmd)
    {
        var known = m_Accounts.GetValueOrDefault(cmd.AccountName);
        var password = (cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3);
        Admit(session, known?.Password == password ? known : null, LogOn);
    }

    private void OnRegister(Session session, CL_Cmd_AccountRsg cmd) =>
        Admit(session, Add(cmd.AccountName, (cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3)), Registration);

    private void OnGuest(Session session, CL_Cmd_GetNewAccount cmd)
    {
        string name;
        do
            name = $"player_{++m_Guests}";
        while (m_Accounts.ContainsKey(name));

        var guest = Add(name, (cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3));
        session.Send(NetCmdType.CMD_LC_GetNewAccount, new LC_Cmd_GetNewAccount
        {
            Result = true,
            NewAccountName = name,
            PasswordCrc1 = cmd.PasswordCrc1,
            PasswordCrc2 = cmd.PasswordCrc2,
            PasswordCrc3 = cmd.PasswordCrc3,
        });
        Admit(session, guest, Registration);
    }

    /// <summary>Null when the name is taken.</summary>
    private Account? Add(string name, (uint, uint, uint) password)
    {
        var account = new Account(100_001 + (uint)m_Accounts.Count, password);
        return m_Accounts.TryAdd(name, account) ? account : null;
    }

    private void Admit(Session session, Account? account, byte kind)
    {
        if (Ahead > 0)
        {
            session.Send(NetCmdType.CMD_LC_LogonQueueWrite, new LC_Cmd_LogonQueueWrite { WriteIndex = (uint)Ahead, WriteSec = (uint)Ahead });
            m_Waiting.Add(() => Admit(session, account, kind));
            return;
        }

        var answer = new LC_Cmd_AccountOnlyID { dwUserID = Refusal ?? account?.UserID ?? 0, LogonTypeID = kind };
        if (Refusal is null && account is not null)
        {
            answer.dwOnlyID = m_Passes[account.UserID] = (uint)m_Hall.Chance.Next(1, int.MaxValue);
            answer.GateIp = answer.GameIp = Loopback;
            answer.GatePort = answer.GamePort = m_Hall.GatePort;
        }
        session.Send(NetCmdType.CMD_LC_AccountOnlyID, answer);
    }

    private void OnEnter(Session session, CL_Cmd_AccountOnlyID cmd)
    {
        // A pass is good for one entry.
        if (m_Passes.GetValueOrDefault(cmd.dwUserID) != cmd.dwOnlyID || !m_Passes.Remove(cmd.dwUserID))
        {
            session.Send(NetCmdType.CMD_LC_AccountOnlyIDFailed, new LC_Cmd_AccountOnlyIDFailed());
            return;
        }

        session.UserID = cmd.dwUserID;
        session.Send(NetCmdType.CMD_LC_AccountOnlyIDSuccess, new LC_Cmd_AccountOnlyIDSuccess
        {
            RandID = (uint)m_Hall.Chance.Next(1, int.MaxValue),
            OperateIP = Loopback,
            RoleInfo = new tagRoleInfo { dwUserID = cmd.dwUserID, NickName = $"Player{cmd.dwUserID}" },
        });
    }

    private void MoveQueue()
    {
        if (Ahead == 0 || ++m_Steps % StepsPerPlace != 0 || --Ahead > 0)
            return;

        var next = m_Waiting.ToArray();
        m_Waiting.Clear();
        Array.ForEach(next, admit => admit());
    }
}
