using Dorvane.Engine.Scene;

namespace Dorvane.Client.Core;

/// <summary>A component of which the running client has one, made with a node of its own on first use.</summary>
public abstract class SingletonMono<T> : Behaviour where T : SingletonMono<T>, new()
{
    /// <summary>None once the client is quitting.</summary>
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

    /// <summary>Puts a component on a node; where there is one already, that node is dropped instead.</summary>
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
