namespace Dorvane.Client.Net.Commands;

/// <summary>The place of a field among those of its class. Fields of a base class come first; gaps in the numbers take no bytes.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TypeInfo : Attribute
{
    public TypeInfo(int index) => Index = index;

    /// <param name="index">Counts anew in each class.</param>
    /// <param name="count">Elements of an array, or UTF-16 units of a text.</param>
    public TypeInfo(int index, int count) : this(index) => Count = count;

    /// <param name="index">Counts anew in each class.</param>
    /// <param name="bVarType">The array or text is the rest of the command, however long. Only the last field can be that.</param>
    public TypeInfo(int index, bool bVarType) : this(index) => VarType = bVarType;

    public int Index { get; }

    public int Count { get; }

    public bool VarType { get; }
}
