namespace Dorvane.Client.Windows;

/// <summary>What makes up each state, and which state follows which.</summary>
public sealed class LogicFlowManager : Singleton<LogicFlowManager>
{
    /// <summary>By the state's number. Whoever knows the states names them at the start.</summary>
    public LogicMapping[] ms_LogicMapping { get; } = new LogicMapping[(int)LogicType.LOGIC_MAX];

    public LogicRuntimeData GetLogic(LogicType type)
    {
        var state = ms_LogicMapping[(int)type];
        return new(type, state.LogicResType, state.LogicInterface(), state.LogicUIInterface());
    }

    /// <summary>One step up, as far as the scene.</summary>
    public LogicRuntimeData? GetForwardLogic(LogicType type) =>
        type <= LogicType.LOGIC_HALL ? GetLogic(type + 1) : Missing("GetForwardLogic failed.");

    /// <summary>From the scene to the hall, and from there to the log-on.</summary>
    public LogicRuntimeData? GetBackLogic(LogicType type) =>
        type is > LogicType.LOGIC_LOGON and < LogicType.LOGIC_MAX ? GetLogic(type - 1) : Missing("GetBackLogic failed.");

    private static LogicRuntimeData? Missing(string line)
    {
        LogMgr.Log(line);
        return null;
    }
}
