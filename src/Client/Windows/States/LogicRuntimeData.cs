namespace Dorvane.Client.Windows;

/// <summary>A state that has been created: its logic, its user interface and the resource set that they need.</summary>
public sealed record LogicRuntimeData(LogicType Type, ResType LogicRes, ILogic LogicObj, ILogicUI LogicUIObj);
