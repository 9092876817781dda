namespace Dorvane.Client.Windows;

/// <summary>Creates the states of the application and knows their order.</summary>
public sealed class LogicFlowManager : Singleton<LogicFlowManager>
{
    /// <summary>The parts of each state, indexed by <see cref="LogicType"/>. Filled when the client starts.</summary>
    public LogicMapping[] ms_LogicMapping { get; } = new LogicMapping[(int)LogicType.LOGIC_MAX];

    public LogicRuntimeData GetLogic(LogicType type)
    {
        var state = ms_LogicMapping[(int)type];
        return new(type, state.LogicResType, state.LogicInterface(), state.LogicUIInterface());
    }

    /// <summary>Creates the state that follows the given one; null, with a log entry, if there is none.</summary>
    public LogicRuntimeData? GetForwardLogic(LogicType type) =>
        type <= LogicType.LOGIC_HALL ? GetLogic(type + 1) : Missing("GetForwardLogic failed.");

    /// <summary>
    /// Creates the state before the given one: the lobby for the scene, the log-on for the lobby. Null, with a log
    /// entry, for other states.
    /// </summary>
    public LogicRuntimeData? GetBackLogic(LogicType type) =>
        type is > LogicType.LOGIC_LOGON and < LogicType.LOGIC_MAX
            ? GetLogic(type - 1)
            : Missing("GetBackLogic failed.");

    private static LogicRuntimeData? Missing(string line)
    {
        LogMgr.Log(line);
        return null;
    }
}
