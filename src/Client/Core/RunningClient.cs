using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>
/// One client and all its services. Threads and tasks that it starts see the same services; two clients in one process see none of each other's.
/// </summary>
public sealed class RunningClient : IDisposable
{
    private static readonly AsyncLocal<RunningClient?> m_Current = new();
    private static int m_Kinds;

    private readonly Lock m_Making = new();
    private object?[] m_Services = new object?[64];

    public RunningClient(IHost host)
    {
        Host = host;
        Stage = new(host);
        m_Current.Value = this;
    }

    /// <summary>The client that this thread or task works for.</summary>
    public static RunningClient Current => m_Current.Value ?? throw new InvalidOperationException("No client runs here.");

    public IHost Host { get; }

    public Stage Stage { get; }

    /// <summary>The client's one T, made on first use.</summary>
    public T Get<T>() where T : class, new()
    {
        var services = Volatile.Read(ref m_Services);
        var kind = Kind<T>.Number;
        return (kind < services.Length ? (T?)Volatile.Read(ref services[kind]) : null) ?? Make<T>(kind);
    }

    /// <summary>Makes something the client's one T that is not made on first use: a component, say.</summary>
    public void Put<T>(T service) where T : class, new()
    {
        lock (m_Making)
            Place(Kind<T>.Number, service);
    }

    /// <summary>Runs a routine that lives as long as the client. What belongs to a state or a window is run for that owner instead.</summary>
    public Routine StartInnerCoroutine(IEnumerable<Wait> routine) => Stage.Schedule.Run(Stage.World, routine);

    /// <summary>Makes this the client of the calling thread: for a process that plays several.</summary>
    public void Enter() => m_Current.Value = this;

    public void Dispose()
    {
        foreach (var service in m_Services.OfType<IDisposable>())
            service.Dispose();

        if (m_Current.Value == this)
            m_Current.Value = null;
    }

    private T Make<T>(int kind) where T : class, new()
    {
        lock (m_Making)
        {
            if (kind < m_Services.Length && m_Services[kind] is T made)
                return made;

            var service = new T();
            Place(kind, service);
            return service;
        }
    }

    private void Place(int kind, object service)
    {
        if (kind >= m_Services.Length)
        {
            var more = new object?[Math.Max(kind + 1, m_Services.Length * 2)];
            m_Services.CopyTo(more, 0);
            Volatile.Write(ref m_Services, more);
        }
        Volatile.Write(ref m_Services[kind], service);
    }

    private static class Kind<T>
    {
        public static readonly int Number = Interlocked.Increment(ref m_Kinds) - 1;
    }
}
