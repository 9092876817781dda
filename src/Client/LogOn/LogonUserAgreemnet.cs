using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>Shows a summary of the user agreement and the privacy policy.</summary>
[Layout("LogonRes/UI/", "LogonWidget6")]
public sealed class LogonUserAgreemnet : LogonWnd;
