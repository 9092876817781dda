using System.Buffers.Binary;

namespace Dorvane.Client.Player;

/// <summary>
/// A small local file, one for each guide, that remembers who has seen it: a mark of one byte, and the player's user
/// ID. It only knows the last player.
/// </summary>
public static class GuideMark
{
    private const int Size = 5;

    /// <summary>The current player's mark; null if there is no file, or if it belongs to another player.</summary>
    public static byte? Read(string file)
    {
        if (RuntimeInfo.Instance.GetLocalFile(file) is not { Length: >= Size } data)
            return null;
        var userID = BinaryPrimitives.ReadUInt32LittleEndian(data.AsSpan(1));
        return userID == PlayerRole.Instance.RoleMe.GetUserID() ? data[0] : null;
    }

    public static void Write(string file, byte mark)
    {
        var data = new byte[Size];
        data[0] = mark;
        BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(1), PlayerRole.Instance.RoleMe.GetUserID());
        RuntimeInfo.Instance.SaveLocalFile(file, data);
    }
}
