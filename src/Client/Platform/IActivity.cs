namespace Dorvane.Client.Platform;

/// <summary>The program around the client on a phone: functions by name, with texts, whole numbers and flags. A desktop has none.</summary>
public interface IActivity
{
    /// <summary>The phone's own number; empty where the system keeps it to itself.</summary>
    string Imei { get; }

    string AndroidID { get; }

    void Call(string method, params ReadOnlySpan<object> arguments);

    string CallText(string method, params ReadOnlySpan<object> arguments);
}
