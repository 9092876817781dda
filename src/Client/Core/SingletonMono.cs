using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>
/// Base class for components of which each client has one instance. It is created on first use, on a node of its own.
/// </summary>
public abstract class SingletonMono<T> : Behaviour
    where T : SingletonMono<T>, new()
{
    /// <summary>The client's instance; null if there is none and the client is quitting.</summary>
    public static T? Instance
    {
        get
        {
            var holder = RunningClient.Current.Get<Holder>();
            if (holder.Component is null && !holder.IsQuitting)
                Place(new Node("(SingletonMono) " + typeof(T).Name, RunningClient.Current.Stage.World), new T());
            return holder.Component;
        }
    }

    /// <summary>
    /// Adds the client's only instance to a node. If the client already has one, drops the node instead.
    /// </summary>
    public static void Place(Node node, T component)
    {
        var holder = RunningClient.Current.Get<Holder>();
        if (holder.Component is not null)
        {
            node.Drop();
            return;
        }
        holder.Component = node.Add(component);
    }

    protected override void Dropped()
    {
        var holder = RunningClient.Current.Get<Holder>();
        if (holder.Component == this)
            holder.Component = null;
    }

    private sealed class Holder : IDisposable
    {
        public T? Component;
        public bool IsQuitting;

        public void Dispose() => IsQuitting = true;
    }
}
