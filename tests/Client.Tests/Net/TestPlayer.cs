using System.Diagnostics;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests.Net;

/// <summary>A client without a window. It records all commands that it receives.</summary>
internal sealed class TestPlayer : ICmdHandler, IDisposable
{
    private readonly RunningClient m_Client;

    public TestPlayer()
    {
        m_Client = new RunningClient(Host);
        NetCmdMapping.GlobalInit();
        Net = NetServices.Instance;
        Net.CmdHandler = this;
    }

    public NetHost Host { get; } = new();

    public NetServices Net { get; }

    public List<NetCmdBase> Heard { get; } = [];

    public List<NetState> States { get; } = [];

    /// <summary>Set to false to keep received commands waiting, as while a screen loads.</summary>
    public bool IsReady { get; set; } = true;

    public Func<NetCmdPack, bool> Takes { get; set; } = _ => true;

    public bool CanProcessCmd() => IsReady;

    public bool Handle(NetCmdPack pack)
    {
        Heard.Add(pack.cmd);
        return Takes(pack);
    }

    public void StateChanged(NetState state) => States.Add(state);

    public void Send<T>(NetCmdType id, T cmd)
        where T : NetCmdBase => Net.Send(id, cmd);

    public Task<bool> Connect(bool bTCP, ushort port)
    {
        m_Client.Enter();
        return Task.Run(() => Net.Connect(bTCP, "127.0.0.1", port, 0x0100007F, port));
    }

    /// <summary>Runs frames until <paramref name="happened"/> returns true.</summary>
    public async Task Until(Func<bool> happened)
    {
        m_Client.Enter();
        for (var since = Stopwatch.StartNew(); !happened(); await Task.Delay(1))
        {
            Assert.True(
                since.ElapsedMilliseconds < 20_000,
                $"Heard {string.Join(", ", Heard.TakeLast(5))}; {string.Join("\n", Host.Lines.TakeLast(5))}"
            );
            Net.Update(0.001f);
        }
    }

    /// <summary>Waits for a command of type T, and removes it from <see cref="Heard"/>.</summary>
    public async Task<T> Hear<T>()
        where T : NetCmdBase
    {
        await Until(() => Heard.OfType<T>().Any());
        var cmd = Heard.OfType<T>().First();
        Heard.Remove(cmd);
        return cmd;
    }

    /// <summary>Creates a guest account on the log-on server, and enters the hall through its gateway.</summary>
    public async Task<LC_Cmd_AccountOnlyIDSuccess> Enter(Hall hall)
    {
        Assert.True(await Connect(true, hall.LogOnPort));
        Send(NetCmdType.CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount { PasswordCrc1 = 1 });
        var pass = await Hear<LC_Cmd_AccountOnlyID>();
        Net.Disconnect();

        Assert.True(await Connect(false, pass.GatePort));
        Send(
            NetCmdType.CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
        );
        var welcome = await Hear<LC_Cmd_AccountOnlyIDSuccess>();
        await Hear<LC_Pkt_LoadFundData>();
        Heard.Clear();
        States.Clear();
        return welcome;
    }

    public void Dispose() => m_Client.Dispose();
}
