namespace Dorvane.Client.Player;

/// <summary>Reads lists of records from local files.</summary>
public static class RecordFile
{
    /// <summary>
    /// Reads <paramref name="count"/> records. If the file ends early, returns the complete ones. No memory is reserved
    /// for the count, since it may be wrong.
    /// </summary>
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
