using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Tells whoever listens what happened. A listener belongs to an owner and ends with it, so nobody unsubscribes.</summary>
public sealed class News : Singleton<News>
{
    private readonly Dictionary<Type, List<Listener>> m_Listeners = [];
    private readonly HashSet<List<Listener>> m_Untidy = [];
    private readonly Lifetime m_Client = new();
    private int m_Telling;

    /// <summary>The listener is called for each T as long as the client runs.</summary>
    public void Hear<T>(Action<T> listener) where T : class => Hear(m_Client, listener);

    /// <summary>From now on the listener is called for each T, after those that came before it.</summary>
    public void Hear<T>(IOwner owner, Action<T> listener) where T : class
    {
        if (!m_Listeners.TryGetValue(typeof(T), out var listeners))
            m_Listeners[typeof(T)] = listeners = [];
        // Much of what windows listen for hardly ever happens.
        Forget(listeners);
        listeners.Add(new(owner, happening => listener((T)happening)));
    }

    /// <summary>Calls the listeners of exactly this type. One that fails is reported, and the others hear it all the same.</summary>
    public void Tell(object happening)
    {
        if (!m_Listeners.TryGetValue(happening.GetType(), out var listeners))
            return;
        // Who begins to listen meanwhile has already seen what is new.
        var count = listeners.Count;
        m_Telling++;
        for (var i = 0; i < count; i++)
            if (!listeners[i].Owner.Gone)
                Call(listeners[i], happening);
        m_Telling--;
        Forget(listeners);
    }

    /// <summary>Those who are gone; as long as somebody may be going through the lists, it waits.</summary>
    private void Forget(List<Listener> listeners)
    {
        m_Untidy.Add(listeners);
        if (m_Telling > 0)
            return;
        foreach (var untidy in m_Untidy)
            untidy.RemoveAll(static listener => listener.Owner.Gone);
        m_Untidy.Clear();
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
