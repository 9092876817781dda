namespace Dorvane.Client.Config;

/// <summary>
/// A level of the gem game: Row columns of Col gems. Groups of MiniLine gems and more pay, larger than MaxLineNum like MaxLineNum;
/// from BigWinLineNum on they are celebrated.
/// </summary>
public sealed record tagQuibLevelConfig(int Level, byte Row, byte Col, byte MiniLine, byte BigWinLineNum, byte MaxLineNum);
