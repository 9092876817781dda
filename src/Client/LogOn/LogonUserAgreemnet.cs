using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>What players agree to.</summary>
[Layout("LogonRes/UI/", "LogonWidget6")]
public sealed class LogonUserAgreemnet : LogonWnd
{
    [At("CloseBtn")] private readonly PushButton m_Close = null!;

    protected override void InitAndBindEvent() => m_Close.Clicked += Close;
}
