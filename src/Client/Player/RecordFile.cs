namespace Dorvane.Client.Player;

/// <summary>Lists in local files: a number of records, and the records.</summary>
public static class RecordFile
{
    /// <summary>Of a file that was cut, the whole records count. A wrong number takes no memory.</summary>
    public static List<T> Read<T>(BinaryReader file, uint count, Func<BinaryReader, T> read)
    {
        var records = new List<T>();
        try
        {
            while (records.Count < count)
                records.Add(read(file));
        }
        catch (Exception fault) when (fault is IOException or FormatException)
        {
            LogMgr.Log($"A list of {count} ends after {records.Count}.");
        }
        return records;
    }
}
