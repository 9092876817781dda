namespace Dorvane.Client.Platform;

/// <summary>
/// The phone app that hosts the client. Its functions are called by name, with texts, whole numbers and flags as
/// arguments. There is none on a desktop.
/// </summary>
public interface IActivity
{
    /// <summary>The phone's IMEI; empty if the system doesn't reveal it.</summary>
    string Imei { get; }

    string AndroidID { get; }

    void Call(string method, params ReadOnlySpan<object> arguments);

    string CallText(string method, params ReadOnlySpan<object> arguments);
}
