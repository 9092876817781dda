using Dorvane.Client.App;

namespace Dorvane.Client.Net.Commands;

/// <summary>Texts, each behind its length in bytes (u16). Who builds the command picks their encoding.</summary>
public abstract class TextList
{
    [TypeInfo(0)] public byte HandleSum; // texts
    [TypeInfo(1)] public uint Sum; // bytes of Array
    [TypeInfo(2, bVarType: true), Secret] public byte[]? Array;
}
