/*
 * Turns a list of TypeField entries into two compiled delegates, one that writes an object's
 * fields into a span and one that reads them back. The constructor asks Put and Get for one call
 * to Wire per field, joins the calls in a block and compiles it. Offsets, counts and nested
 * layouts become constants in that code, so a field behind an array of variable length would have
 * no fixed place.
 */
using System.Linq.Expressions;
using static System.Linq.Expressions.Expression;

namespace Dorvane.Client.Net.Commands;

internal delegate void WriteRecord(object record, Span<byte> to);

/// <summary>
/// Fills the given record and returns it; for null it creates a new one.
/// </summary>
internal delegate object ReadRecord(object? record, ReadOnlySpan<byte> from);

/// <summary>
/// Writes and reads the fields of one class. The code is compiled at run time from the class's layout, with one call
/// for each field.
/// </summary>
internal sealed class LayoutCode
{
    public readonly WriteRecord Write;
    public readonly ReadRecord Read;

    /// <summary>
    /// The body and the parameter list must use the same ParameterExpression object, as expression
    /// trees match parameters by identity. The nodes are immutable, so all instances can share
    /// them.
    /// </summary>
    private static readonly ParameterExpression m_Record = Parameter(typeof(object));
    private static readonly ParameterExpression m_To = Parameter(typeof(Span<byte>));
    private static readonly ParameterExpression m_From = Parameter(typeof(ReadOnlySpan<byte>));

    public LayoutCode(Type type, TypeField[] fields)
    {
        var self = Variable(type);
        var given = Convert(m_Record, type);
        var puts = fields.Select(field => Put(field, Field(self, field.Handle)));
        var gets = fields.Select(field => Get(field, Field(self, field.Handle)));

        // The cast in given fails for an object of another class. Empty() makes the block void,
        // like WriteRecord.
        Write = Lambda<WriteRecord>(Block([self], [Assign(self, given), .. puts, Empty()]), m_Record, m_To).Compile();
        // New needs a parameterless constructor. Fields that aren't in the list keep the values
        // they had.
        Read = Lambda<ReadRecord>(
                Block([self], [Assign(self, Coalesce(given, New(type))), .. gets, self]),
                m_Record,
                m_From
            )
            .Compile();
    }

    private static Expression Put(TypeField field, Expression value)
    {
        var at = Constant(field.Offset);
        var count = Constant(field.Count);
        var layout = Constant(field.Record);
        // The string case must stay first: string has no element type, so it would otherwise match
        // (null, null) like a number. As examples, uint goes to Put, uint[] to PutArray,
        // tagRoleInfo to PutRecord and tagItemInfo[] to PutRecords.
        return (value.Type.GetElementType(), field.Record) switch
        {
            _ when value.Type == typeof(string) => Call(
                typeof(Wire), nameof(Wire.PutText), null, m_To, at, count, value
            ),
            (null, null) => Call(typeof(Wire), nameof(Wire.Put), [value.Type], m_To, at, value),
            (null, _) => Call(typeof(Wire), nameof(Wire.PutRecord), null, m_To, at, layout, value),
            ({ } element, null) => Call(typeof(Wire), nameof(Wire.PutArray), [element], m_To, at, count, value),
            _ => Call(typeof(Wire), nameof(Wire.PutRecords), null, m_To, at, count, layout, value),
        };
    }

    private static Expression Get(TypeField field, Expression value)
    {
        var at = Constant(field.Offset);
        var count = Constant(field.Count);
        var layout = Constant(field.Record);
        // Mirrors the cases of Put, and the two must change together. GetRecord is given the
        // field's present object and its result needs a cast, while arrays come back with their
        // element type.
        return Assign(
            value,
            (value.Type.GetElementType(), field.Record) switch
            {
                _ when value.Type == typeof(string) => Call(
                    typeof(Wire), nameof(Wire.GetText), null, m_From, at, count
                ),
                (null, null) => Call(typeof(Wire), nameof(Wire.Get), [value.Type], m_From, at),
                (null, _) => Convert(
                    Call(typeof(Wire), nameof(Wire.GetRecord), null, m_From, at, layout, value),
                    value.Type
                ),
                ({ } element, null) => Call(typeof(Wire), nameof(Wire.GetArray), [element], m_From, at, count),
                ({ } element, _) => Call(typeof(Wire), nameof(Wire.GetRecords), [element], m_From, at, count, layout),
            }
        );
    }
}
