namespace Dorvane.Engine.Layout;

/// <summary>A mistake in a layout, with its file and line.</summary>
public sealed class LayoutFault(string file, int line, string what) : Exception($"{file}({line}): {what}");
