using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>The log-on server is full: how many players are before this one, and a way out for those who don't want to wait.</summary>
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
