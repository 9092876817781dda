namespace Dorvane.Client.Windows;

/// <summary>
/// The parts of a state: its resource set, and functions that create its logic and its user interface.
/// </summary>
public sealed record LogicMapping(ResType LogicResType, Func<ILogic> LogicInterface, Func<ILogicUI> LogicUIInterface);
