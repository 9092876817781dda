/*
 * Advances a progress bar by elapsed time alone: Init opens it, each Update fills it further up to
 * its end, and Shutdown drops it.
 */
using Dorvane.Client.App;
using Dorvane.Client.Config;

namespace Dorvane.Client.Resources;

/// <summary>The start's picture and a bar: it creeps while the version is looked up, then shows the real progress.</summary>
public sealed class UpdateLogicUI : ILogicUI
{
    private const float CreepPerSecond = 0.2f;
    private const float GlowsFrom = 0.1f;

    private ProgressBar? m_Bar;
    private string m_Str = "";
    private float m_ProgressValue;

    public bool Init(ILogic logic, object? obj)
    {
        SceneObjMgr.Instance.LoadInnerUpdateBackMat();
        m_Bar = ProgressBar.Open();
        m_Str = StringTable.Instance.GetString("check_wait");
        return true;
    }

    public void Update(float delta)
    {
        if (m_Bar is null)
            return;
        m_ProgressValue = Math.Min(1, m_ProgressValue + delta * CreepPerSecond);
        // The bar runs 0.05 ahead of the caption: after two seconds the value is about 0.4, so it
        // is filled to 0.45.
        m_Bar.Fill = Math.Min(1, m_ProgressValue + 0.05f);
        m_Bar.Caption = StringTable.Format(m_Str, (int)(m_ProgressValue * 100));
        m_Bar.Glows = m_ProgressValue >= GlowsFrom;
    }

    public void Shutdown()
    {
        m_Bar?.Node.Drop();
        // Without a bar, a later Update returns at once and a second Shutdown drops nothing.
        m_Bar = null;
    }
}
