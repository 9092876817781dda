using Dorvane.Client.Lobby;
using Dorvane.Client.LogOn;
using Dorvane.Client.Scene;

namespace Dorvane.Client.App;

/// <summary>What makes up each state, and which state follows which.</summary>
public sealed class LogicFlowManager : Singleton<LogicFlowManager>
{
    /// <summary>By the state's number.</summary>
    public LogicMapping[] ms_LogicMapping { get; } =
    [
        new(ResType.MAX, () => new UpdateLogic(), () => new UpdateLogicUI()),
        new(ResType.GlobalRes, () => new InitLogic(), () => new InitLogicUI()),
        new(ResType.LogonRes, () => new LogonLogic(), () => new LogonLogicUI()),
        new(ResType.HallRes, () => new HallLogic(), () => new HallLogicUI()),
        new(ResType.SceneRes, () => new SceneLogic(), () => new SceneLogicUI()),
    ];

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
