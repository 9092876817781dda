namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Binary layout of a class: its fields in order, without gaps. The last field may have a variable length (the "tail").
/// </summary>
internal sealed class TypeData(Type classType, TypeField[] fields)
{
    // The code is compiled on first use, since a session uses only a few of the classes.
    private readonly Lazy<LayoutCode> m_Code = new(() => new LayoutCode(classType, fields));

    public Type ClassType => classType;

    /// <summary>
    /// Key of the class in <see cref="TypeMapping"/>. It is only valid in this process and never sent.
    /// </summary>
    public nint HashCode => classType.TypeHandle.Value;

    public IReadOnlyList<TypeField> Fields => fields;

    /// <summary>Size in bytes, without the tail.</summary>
    public int Size { get; } = fields.Sum(field => field.Size);

    /// <summary>
    /// The variable-length field at the end, which may be in a nested record; null if the size is fixed.
    /// </summary>
    public TypeField? Tail { get; } = fields.LastOrDefault()?.Tail;

    public int TailSize(object? record) =>
        Tail is null || record is null
            ? 0
            : fields[^1].Handle.GetValue(record) switch
            {
                string text => text.Length * Tail.Unit,
                Array elements => elements.Length * Tail.Unit,
                var inner => fields[^1].Record?.TailSize(inner) ?? 0,
            };

    /// <summary>Writes a record. The target bytes must all be zero.</summary>
    public WriteRecord Write => m_Code.Value.Write;

    /// <summary>Reads into the given record, or into a new one if it is null.</summary>
    public ReadRecord Read => m_Code.Value.Read;
}
