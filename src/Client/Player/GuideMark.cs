using System.Buffers.Binary;

namespace Dorvane.Client.Player;

/// <summary>A small file that remembers of the last player who was shown something: a mark, and who he is.</summary>
public static class GuideMark
{
    private const int Size = 5;

    /// <summary>Null where there is none, or another player's.</summary>
    public static byte? Read(string file) => RuntimeInfo.Instance.GetLocalFile(file) is { Length: >= Size } mark
        && BinaryPrimitives.ReadUInt32LittleEndian(mark.AsSpan(1)) == PlayerRole.Instance.RoleMe.GetUserID() ? mark[0] : null;

    public static void Write(string file, byte mark)
    {
        var data = new byte[Size];
        data[0] = mark;
        BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(1), PlayerRole.Instance.RoleMe.GetUserID());
        RuntimeInfo.Instance.SaveLocalFile(file, data);
    }
}
