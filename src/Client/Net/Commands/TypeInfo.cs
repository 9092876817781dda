namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Position of a field in the binary layout of its class. Fields of a base class come first; gaps in the numbering take
/// no bytes.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TypeInfo : Attribute
{
    public TypeInfo(int index) => Index = index;

    /// <param name="index">Order within the class that declares the field; a derived class may start at 0
    /// again.</param>
    /// <param name="count">Number of array elements, or of UTF-16 code units in a text.</param>
    public TypeInfo(int index, int count)
        : this(index) => Count = count;

    /// <param name="index">Order within the class that declares the field; a derived class may start at 0
    /// again.</param>
    /// <param name="bVarType">True if the array or text takes the rest of the command, whatever its length. Only the
    /// last field can do that.</param>
    public TypeInfo(int index, bool bVarType)
        : this(index) => VarType = bVarType;

    public int Index { get; }

    public int Count { get; }

    public bool VarType { get; }
}
