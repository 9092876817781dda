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
            var only = RunningClient.Current.Get<Only>();
            if (only.Component is null && !only.IsQuitting)
                Place(new Node("(SingletonMono) " + typeof(T).Name, RunningClient.Current.Stage.World), new T());
            return only.Component;
        }
    }

    /// <summary>Puts a component on a node; where there is one already, that node is dropped instead.</summary>
    public static void Place(Node node, T component)
    {
        var only = RunningClient.Current.Get<Only>();
        if (only.Component is not null)
        {
            node.Drop();
            return;
        }
        only.Component = node.Add(component);
    }

    protected override void Dropped()
    {
        var only = RunningClient.Current.Get<Only>();
        if (only.Component == this)
            only.Component = null;
    }

    private sealed class Only : IDisposable
    {
        public T? Component;
        public bool IsQuitting;

        public void Dispose() => IsQuitting = true;
    }
}
