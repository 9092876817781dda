namespace Dorvane.Client.Windows;

/// <summary>
/// A feature's door. At the start it offers its windows to the others, and begins to listen for what concerns it even while none of them is open.
/// </summary>
public interface IFeature
{
    void Begin(GlobalHallUIMgr windows, News news);
}
