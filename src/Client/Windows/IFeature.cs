namespace Dorvane.Client.Windows;

/// <summary>
/// The entry point of a feature. At the start of the client it makes the feature's windows available to other features,
/// and subscribes to the events that the feature handles even while none of its windows is open.
/// </summary>
public interface IFeature
{
    void Begin(GlobalHallUIMgr windows, News news);
}
