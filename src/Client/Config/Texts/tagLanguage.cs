namespace Dorvane.Client.Config;

/// <summary>A language to choose: the name of its string table, and what the choice is called.</summary>
public readonly record struct tagLanguage(string Code, string Title);
