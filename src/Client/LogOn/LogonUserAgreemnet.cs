using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>What players agree to.</summary>
[Layout("LogonRes/UI/", "LogonWidget6")]
public sealed class LogonUserAgreemnet : LogonWnd;
