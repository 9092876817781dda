using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Shown while the log-on server is full. Tells how many players are ahead in the queue, and lets the player cancel.
/// </summary>
[Layout("LogonRes/UI/", "LogonQueue")]
public sealed class LogonQueueWnd : LogonWnd
{
    [At("Place")] private readonly Label m_Place = null!;
    [At("Cancel")] private readonly PushButton m_Cancel = null!;

    public void Show(uint place, uint seconds)
    {
        Open();
        m_Place.Text = StringTable.Instance.GetString("Logon_Queue", place, seconds);
    }

    protected override void InitAndBindEvent() => m_Cancel.Clicked += () => Logic?.GiveUp();
}
