namespace Dorvane.Client.Config;

/// <summary>
/// A level of the gem game. Its board has Row columns (not rows) with Col gems each. Groups of at least MiniLine equal
/// gems pay; those larger than MaxLineNum pay as much as MaxLineNum gems. A group of at least BigWinLineNum gems
/// triggers the super bonus.
/// </summary>
public sealed record tagQuibLevelConfig(
    int Level,
    byte Row,
    byte Col,
    byte MiniLine,
    byte BigWinLineNum,
    byte MaxLineNum
);
