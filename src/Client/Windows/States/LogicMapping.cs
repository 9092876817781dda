namespace Dorvane.Client.Windows;

/// <summary>What makes up one state: its resource set and how its two objects are made.</summary>
public sealed record LogicMapping(ResType LogicResType, Func<ILogic> LogicInterface, Func<ILogicUI> LogicUIInterface);
