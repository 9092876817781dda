using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>
/// A running client with all its services. The threads and tasks that it starts use the same services. Several clients
/// in one process share none.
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

    /// <summary>The client to which the current thread or task belongs.</summary>
    public static RunningClient Current =>
        m_Current.Value ?? throw new InvalidOperationException("No client runs here.");

    public IHost Host { get; }

    public Stage Stage { get; }

    /// <summary>The client's only instance of <typeparamref name="T"/>, which is created on first use.</summary>
    public T Get<T>()
        where T : class, new()
    {
        var services = Volatile.Read(ref m_Services);
        var kind = Kind<T>.Number;
        var service = kind < services.Length ? (T?)Volatile.Read(ref services[kind]) : null;
        return service ?? Make<T>(kind);
    }

    /// <summary>
    /// Makes an object that the caller has created the client's only instance of <typeparamref name="T"/>.
    /// </summary>
    public void Put<T>(T service)
        where T : class, new()
    {
        lock (m_Making)
            Place(Kind<T>.Number, service);
    }

    /// <summary>
    /// Runs a routine until the client ends. A routine that belongs to a state or a window should be run with that as
    /// its owner instead.
    /// </summary>
    public Routine StartInnerCoroutine(IEnumerable<Wait> routine) => Stage.Schedule.Run(Stage.World, routine);

    /// <summary>Makes this the current client of the calling thread, in a process with several clients.</summary>
    public void Enter() => m_Current.Value = this;

    public void Dispose()
    {
        foreach (var service in m_Services.OfType<IDisposable>())
            service.Dispose();

        if (m_Current.Value == this)
            m_Current.Value = null;
    }

    private T Make<T>(int kind)
        where T : class, new()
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

    /// <summary>Gives each type of service its index in <see cref="m_Services"/>.</summary>
    private static class Kind<T>
    {
        public static readonly int Number = Interlocked.Increment(ref m_Kinds) - 1;
    }
}
