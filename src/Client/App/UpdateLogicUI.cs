using Dorvane.Client.Config;

namespace Dorvane.Client.App;

/// <summary>
/// The start-up background and a progress bar. The bar moves slowly while the client looks for a new version, and then
/// shows the real progress. In a queue, its text shows the position.
/// </summary>
public sealed class UpdateLogicUI : ILogicUI
{
    private const float CreepPerSecond = 0.2f;

    /// <summary>How much longer than the progress the bar is drawn, as a fraction of its full length.</summary>
    private const float ExtraBarLength = 0.05f;

    private UpdateLogic m_Logic = null!;
    private ProgressBar? m_Bar;
    private string m_Text = "";
    private float m_ProgressValue;
    private bool m_BeginDown;
    private bool m_IsInQueue;

    public bool Init(ILogic logic, object? obj)
    {
        m_Logic = (UpdateLogic)logic;
        SceneObjMgr.Instance.LoadInnerUpdateBackMat();
        m_Bar = ProgressBar.Open();
        SetText("check_wait");
        return true;
    }

    public void Update(float delta)
    {
        if (m_Bar is null)
            return;
        if (m_IsInQueue)
        {
            if (m_Logic.ActiveDown is { IsQueue: true } download)
                m_Bar.Caption = StringTable.Format(m_Text, download.Queue);
            return;
        }
        if (m_BeginDown)
            m_ProgressValue = m_Logic.DownloadProgress;
        else
            m_ProgressValue += delta * CreepPerSecond;
        var progress = Math.Min(1, m_ProgressValue);
        m_Bar.Show(progress, ahead: ExtraBarLength);
        m_Bar.Caption = StringTable.Format(m_Text, (int)(progress * 100));
    }

    public void Shutdown()
    {
        m_Bar?.Node.Drop();
        m_Bar = null;
    }

    /// <summary>The packs are being downloaded: from now on, the bar shows the real progress.</summary>
    public void BeginDown()
    {
        m_BeginDown = true;
        SetText("updating");
    }

    public void SetIsQueue(bool bQueue, bool checkver)
    {
        if (bQueue == m_IsInQueue)
            return;
        m_IsInQueue = bQueue;
        if (bQueue)
            LogMgr.Log($"排队中-- 是不是检查更新{checkver}   排队数量：  {m_Logic.ActiveDown?.Queue}");
        var key = (bQueue, checkver) switch
        {
            (true, true) => "downver_queue",
            (true, false) => "downres_queue",
            (false, true) => "check_wait",
            (false, false) => "updating",
        };
        SetText(key);
    }

    private void SetText(string key) => m_Text = StringTable.Instance.GetString(key);
}
