namespace Dorvane.Client.Net.Commands;

/// <summary>How the objects of one class stand on the wire: their fields without gaps, the last of them perhaps a tail of any length.</summary>
internal sealed class TypeData(Type classType, TypeField[] fields)
{
    // A session meets few of the classes, so the code of each waits for its first object.
    private readonly Lazy<LayoutCode> m_Code = new(() => new LayoutCode(classType, fields));

    public Type ClassType => classType;

    /// <summary>The key of the class; it never leaves the process.</summary>
    public nint HashCode => classType.TypeHandle.Value;

    public IReadOnlyList<TypeField> Fields => fields;

    /// <summary>Bytes without the tail.</summary>
    public int Size { get; } = fields.Sum(field => field.Size);

    /// <summary>The last field, or that of the record in it, when it takes the rest of the command.</summary>
    public TypeField? Tail { get; } = fields.LastOrDefault()?.Tail;

    public int TailSize(object? record) => Tail is null || record is null ? 0 : fields[^1].Handle.GetValue(record) switch
    {
        string text => text.Length * Tail.Unit,
        Array elements => elements.Length * Tail.Unit,
        var inner => fields[^1].Record?.TailSize(inner) ?? 0,
    };

    /// <summary>Writes into bytes that are all zero.</summary>
    public WriteRecord Write => m_Code.Value.Write;

    /// <summary>Fills the record, or a new one.</summary>
    public ReadRecord Read => m_Code.Value.Read;
}
