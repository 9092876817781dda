namespace Dorvane.Client.LogOn;

/// <summary>Gives access to the running log-on. The properties are null at all other times.</summary>
public sealed class LogonRuntime : Singleton<LogonRuntime>
{
    private LogonLogic? m_Logon;

    public static LogonLogic? LogonLogic => Instance.m_Logon;

    public static LogonLogicUI? LogonLogicUI => LogonLogic?.LogicUI;

    public static void Init(LogonLogic logic) => Instance.m_Logon = logic;

    public static void Shutdown() => Instance.m_Logon = null;
}
