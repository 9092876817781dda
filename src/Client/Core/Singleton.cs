namespace Dorvane.Client.Core;

/// <summary>
/// Base class for services of which each client has one instance, created on first use. Each access to Instance takes
/// about 30 ns, so inner loops should keep the reference.
/// </summary>
public abstract class Singleton<T>
    where T : class, new()
{
    public static T Instance => RunningClient.Current.Get<T>();
}
