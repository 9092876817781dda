using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>Shows the user agreement.</summary>
[Layout("LogonRes/UI/", "LogonWidget6")]
public sealed class LogonUserAgreemnet : LogonWnd;
