namespace Dorvane.Client.Config;

/// <summary>
/// A language that players can choose. Code is part of the name of its string table, Title is what players read.
/// </summary>
public readonly record struct tagLanguage(string Code, string Title);
