using System.Reflection;

namespace Dorvane.Client.Net.Commands;

/// <summary>One field of a layout.</summary>
/// <param name="Handle">The field of the class.</param>
/// <param name="Offset">Bytes before it in its class.</param>
/// <param name="Unit">Bytes of one value, element or UTF-16 unit.</param>
/// <param name="Count">Units it takes.</param>
/// <param name="Record">The layout of the record, or of the records, that it holds.</param>
internal sealed record TypeField(FieldInfo Handle, int Offset, int Unit, int Count, TypeData? Record)
{
    /// <summary>The count of a tail.</summary>
    public const int Rest = int.MaxValue;

    public int Size => Count == Rest ? 0 : Unit * Count;

    /// <summary>The tail that this field is, or that its record ends in.</summary>
    public TypeField? Tail => Count == Rest ? this : Record?.Tail;
}
