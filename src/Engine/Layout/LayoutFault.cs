namespace Dorvane.Engine.Layout;

/// <summary>A layout that can't be used, with its file and line.</summary>
public sealed class LayoutFault(string file, int line, string what) : Exception($"{file}({line}): {what}");
