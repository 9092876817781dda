using System.Xml.Linq;

namespace Dorvane.Client.Config;

/// <summary>Reads XML that several balance tables have in common.</summary>
internal static class BalanceXml
{
    public static ReductionData Reduction(this XElement entry) =>
        new(entry.F32("speed", 0), entry.F32("time1", 0), entry.F32("time2", 0), entry.F32("time3", 0));

    /// <summary>
    /// Reads a section's entries into an array, each at the index that is its ID. The IDs must count from 0 without
    /// gaps.
    /// </summary>
    /// <param name="repeated">The error message for an ID that occurs twice; {0} stands for the ID.</param>
    public static T[] ById<T>(this XElement section, string repeated, Func<XElement, T> read)
    {
        var entries = section.Elements().ToList();
        var found = new bool[entries.Count];
        var list = new T[entries.Count];
        foreach (var entry in entries)
        {
            var id = entry.U8("id", 0);
            if (id >= list.Length)
                throw new ConfigFault($"{section.Name} has the id {id}, but only {list.Length} entries.");
            if (found[id])
                throw new ConfigFault(string.Format(repeated, id));
            found[id] = true;
            list[id] = read(entry);
        }
        return list;
    }
}
