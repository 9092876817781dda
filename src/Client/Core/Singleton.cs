namespace Dorvane.Client.Core;

/// <summary>A service of the running client, made on first use. One access costs some 30 ns: inner loops keep the reference.</summary>
public abstract class Singleton<T> where T : class, new()
{
    public static T Instance => RunningClient.Current.Get<T>();
}
