namespace Dorvane.Client.Core;

/// <summary>The screen at the start, in real pixels. The game itself always counts in 1280 x 720 units.</summary>
public sealed class Resolution : Singleton<Resolution>
{
    private const int HdFrom = 1281;

    public int m_nScreenWidth { get; private set; }

    public int m_nScreenHeight { get; private set; }

    public bool m_bIsHD => m_nScreenWidth >= HdFrom;

    public void GlobalInit() => (m_nScreenWidth, m_nScreenHeight) = RunningClient.Current.Host.Device.Screen;
}
