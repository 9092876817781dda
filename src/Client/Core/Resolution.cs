namespace Dorvane.Client.Core;

/// <summary>
/// The size of the screen when the program started, in physical pixels. The game's own coordinates are always 1280 x
/// 720 units.
/// </summary>
public sealed class Resolution : Singleton<Resolution>
{
    private const int HdFrom = 1281;

    public int m_nScreenWidth { get; private set; }

    public int m_nScreenHeight { get; private set; }

    public bool m_bIsHD => m_nScreenWidth >= HdFrom;

    public void GlobalInit() => (m_nScreenWidth, m_nScreenHeight) = RunningClient.Current.Host.Device.Screen;
}
