using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Passes events on to everyone who has subscribed to their type. A subscription ends with its owner, so nobody has to
/// unsubscribe.
/// </summary>
public sealed class News : Singleton<News>
{
    private readonly Dictionary<Type, List<Listener>> m_Listeners = [];
    private readonly HashSet<List<Listener>> m_ToClean = [];
    private readonly Lifetime m_Client = new();
    private int m_Telling;

    /// <summary>Calls the listener for each event of type T until the client ends.</summary>
    public void Hear<T>(Action<T> listener)
        where T : class => Hear(m_Client, listener);

    /// <summary>
    /// Calls the listener for each event of type T until the owner is gone. Listeners are called in the order in which
    /// they subscribed.
    /// </summary>
    public void Hear<T>(IOwner owner, Action<T> listener)
        where T : class
    {
        if (!m_Listeners.TryGetValue(typeof(T), out var listeners))
        {
            listeners = [];
            m_Listeners[typeof(T)] = listeners;
        }
        // Remove old listeners here as well: Tell does it too, but many events that windows subscribe to hardly ever
        // happen.
        Forget(listeners);
        listeners.Add(new(owner, happening => listener((T)happening)));
    }

    /// <summary>
    /// Calls all listeners of exactly this type of event. An exception in one of them is reported, and the others are
    /// still called.
    /// </summary>
    public void Tell(object happening)
    {
        if (!m_Listeners.TryGetValue(happening.GetType(), out var listeners))
            return;
        // A listener that subscribes during this loop isn't called: it has already seen the new state.
        var count = listeners.Count;
        m_Telling++;
        for (var i = 0; i < count; i++)
            if (!listeners[i].Owner.Gone)
                Call(listeners[i], happening);
        m_Telling--;
        Forget(listeners);
    }

    /// <summary>
    /// Removes the listeners whose owners are gone. While <see cref="Tell"/> is going through a list, that is
    /// postponed.
    /// </summary>
    private void Forget(List<Listener> listeners)
    {
        m_ToClean.Add(listeners);
        if (m_Telling > 0)
            return;
        foreach (var untidy in m_ToClean)
            untidy.RemoveAll(static listener => listener.Owner.Gone);
        m_ToClean.Clear();
    }

    private static void Call(in Listener listener, object happening)
    {
        try
        {
            listener.Call(happening);
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException(fault.ToString());
        }
    }

    private readonly record struct Listener(IOwner Owner, Action<object> Call);
}
