using System.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Headless;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// A hall with all its features, for tests. It runs in the test's thread, on a clock that only the test moves. Its
/// clients exchange bytes with it, as over a connection.
/// </summary>
internal sealed class TestHall : IDisposable
{
    private readonly RunningClient m_Services;

    /// <param name="book">Database file, which a later hall can open again; null to keep the database in
    /// memory.</param>
    public TestHall(int seed = 1, string? book = null)
    {
        m_Services = new(Host);
        Hall = LocalHall.Hall.Still(Host, seed, book);
        m_Services.Put(Hall.Config);
    }

    public HeadlessHost Host { get; } = new() { Assets = TestClient.Assets };

    public LocalHall.Hall Hall { get; }

    /// <summary>Logs a player on. His account is created the first time.</summary>
    public HallGuest LogOn(string name = "captain_nemo")
    {
        Do(() => Hall.Accounts.TryAdd(new() { Name = name, Password = [0, 0, 0] }));
        var pass = new HallGuest(this, name).Ask<LC_Cmd_AccountOnlyID>(
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon { AccountName = name }
        );
        var guest = new HallGuest(this, name);
        guest.Ask<LC_Cmd_AccountOnlyIDSuccess>(
            CMD_CL_AccountOnlyID,
            new CL_Cmd_AccountOnlyID { dwUserID = pass.dwUserID, dwOnlyID = pass.dwOnlyID }
        );
        guest.Heard.Clear();
        return guest;
    }

    /// <summary>
    /// Requests a page of the hall's web site. Returns null if there is no such page, or if it is only for players and
    /// <paramref name="by"/> is null.
    /// </summary>
    /// <param name="by">The player who sends the request, with his token; null for none.</param>
    public string? Browse(string address, HallGuest? by = null)
    {
        var parts = address.Split('?', 2);
        var values = new Dictionary<string, string>();
        if (parts is [_, var query])
            foreach (var value in query.Split('&'))
            {
                var pair = value.Split('=', 2);
                values.Add(pair[0], pair[1]);
            }
        if (by is not null)
        {
            values["userID"] = $"{by.Player.ID}";
            values["webToken"] = by.WebToken;
        }
        string? text = null;
        Do(() => text = Hall.Answer(new Question(parts[0], values, IPAddress.Loopback)));
        return text;
    }

    /// <summary>Runs an action as a transaction of the hall.</summary>
    public void Do(Action act)
    {
        var done = Hall.Do(act);
        Step(0);
        done.GetAwaiter().GetResult();
    }

    public void Step(float seconds)
    {
        m_Services.Enter();
        for (; seconds > 0.1f; seconds -= 0.1f)
        {
            Host.Time.Step(TimeSpan.FromSeconds(0.1));
            Hall.Pass();
        }
        Host.Time.Step(TimeSpan.FromSeconds(seconds));
        Hall.Pass();
    }

    public void StepToNextDay()
    {
        Host.Time.Step(TimeSpan.FromDays(1));
        Step(2);
    }

    public void Dispose()
    {
        m_Services.Enter();
        Hall.Dispose();
        m_Services.Dispose();
        ((HeadlessDevice)Host.Device).Dispose();
    }
}
