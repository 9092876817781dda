using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>The progress bar at startup. It fills at a constant speed and doesn't show the real progress.</summary>
public sealed class GlobalLoading : Singleton<GlobalLoading>
{
    private const float ProgressPerSecond = 0.1f;

    private ProgressBar? m_Bar;
    private float m_ProgressValue;
    private bool m_Show;

    public bool IsShow => m_Show && m_Bar is not null;

    public void GlobalInit()
    {
        Hide();
        m_ProgressValue = 0;
        m_Show = false;
        m_Bar = ProgressBar.Open();
        if (m_Bar is null)
            return;
        m_Bar.Caption = StringTable.Instance.GetString("res_loading");
        m_Bar.Node.Shown = false;
    }

    public void Show()
    {
        m_Show = true;
        if (m_Bar is not null)
            m_Bar.Node.Shown = true;
    }

    /// <summary>Removes the bar for good when the first real screen is ready.</summary>
    public void Hide()
    {
        m_Bar?.Node.Drop();
        m_Bar = null;
    }

    public void Update(float delta)
    {
        if (!IsShow)
            return;
        m_ProgressValue += delta * ProgressPerSecond;
        m_Bar!.Show(m_ProgressValue);
    }
}
