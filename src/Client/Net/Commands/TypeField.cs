using System.Reflection;

namespace Dorvane.Client.Net.Commands;

/// <summary>One field of a binary layout.</summary>
/// <param name="Handle">The field of the class.</param>
/// <param name="Offset">Offset in bytes from the start of its class.</param>
/// <param name="Unit">Size in bytes of one value, array element or UTF-16 code unit.</param>
/// <param name="Count">Number of units; <see cref="Rest"/> for a variable length.</param>
/// <param name="Record">Layout of the nested record, or of the array's records; null for texts and simple
/// values.</param>
internal sealed record TypeField(FieldInfo Handle, int Offset, int Unit, int Count, TypeData? Record)
{
    /// <summary>Count of a variable-length field, which takes the rest of the command.</summary>
    public const int Rest = int.MaxValue;

    public int Size => Count == Rest ? 0 : Unit * Count;

    /// <summary>
    /// The variable-length field: this one, or the last one of its record. Null if the size is fixed.
    /// </summary>
    public TypeField? Tail => Count == Rest ? this : Record?.Tail;
}
