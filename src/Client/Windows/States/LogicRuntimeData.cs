namespace Dorvane.Client.Windows;

/// <summary>One entry of a state: its two objects and the resource set that they need.</summary>
public sealed record LogicRuntimeData(LogicType Type, ResType LogicRes, ILogic LogicObj, ILogicUI LogicUIObj);
