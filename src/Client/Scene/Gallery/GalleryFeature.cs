namespace Dorvane.Client.Scene;

/// <summary>Offers the windows about fish to other features, such as the fish room's side buttons.</summary>
internal sealed class GalleryFeature : IFeature
{
    private readonly FishShow m_Show = new();
    private readonly FishSeedWnd m_Seeds = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowFishShow = m_Show.Show;
        windows.CloseFishShow = m_Show.ShutDown;
        windows.ShowFishSeedWnd = () => m_Seeds.OpenUI(OpenUIStyle.ScaleFade);
        windows.Updated += m_Show.Update;
    }
}
