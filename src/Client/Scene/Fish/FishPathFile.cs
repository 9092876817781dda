using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// The file with all data about the movement of fish: the paths, the body of each kind, and the groups that are
/// launched together. Commands refer to entries by their index. <see cref="Paths"/> and <see cref="PathGroups"/> also
/// contain each path upside down, for players who sit on the far side of the table.
/// </summary>
public sealed class FishPathFile
{
    /// <summary>
    /// Least size of a path: its matrix and rotation, two lengths, a flag, and the counts of its samples and nodes.
    /// </summary>
    private const int PathBytes = 16 * 4 + 4 * 4 + 4 + 4 + 1 + 4 + 4;

    public uint PathCRC { get; set; }

    public IReadOnlyList<PathPair> Paths { get; set; } = [];

    /// <summary>Groups of paths on which fish swim side by side.</summary>
    public IReadOnlyList<PathGroup> PathGroups { get; set; } = [];

    /// <summary>Indexed by kind of fish.</summary>
    public IReadOnlyList<ResFishData> Fish { get; set; } = [];

    public IReadOnlyList<GroupDataList> Groups { get; set; } = [];

    /// <summary>Path on which the wave that clears a room carries the fish away.</summary>
    public PathLinearInterpolator? BoLang { get; set; }

    /// <summary>Path whose height makes a shaken fish tremble.</summary>
    public PathLinearInterpolator? DouDongPath { get; set; }

    /// <summary>Paths up a tornado.</summary>
    public IReadOnlyList<PathLinearInterpolator> LongJuanFeng { get; set; } = [];

    /// <summary>
    /// Replaces all data with the contents of a file. If the file can't be read, throws and changes nothing.
    /// </summary>
    /// <returns>Whether the file ends with the expected marker. If not, its data is used all the same.</returns>
    public bool Read(BinaryReader file)
    {
        var crc = file.ReadUInt32();
        var pathCount = file.ReadUInt16();
        var pathGroupCount = file.ReadUInt16();
        var groupCount = file.ReadUInt16();
        var fishCount = file.ReadUInt16();

        PathPair[] paths = ReadMany(pathCount, leastBytes: 2 * PathBytes, ReadPair);
        PathGroup[] pathGroups = ReadMany(pathGroupCount, leastBytes: 2, ReadGroup);
        ResFishData[] fish = ReadMany(fishCount, leastBytes: ResFishData.Bytes, () => ResFishData.Read(file));
        GroupDataList[] groups = ReadMany(groupCount, leastBytes: 1, () => GroupDataList.Read(file));
        var wave = PathLinearInterpolator.Read(file);
        var shake = PathLinearInterpolator.Read(file);
        var tornadoCount = file.ReadInt16();
        PathLinearInterpolator[] tornados = ReadPaths(tornadoCount);

        // Moves these paths to the origin: the code that puts a fish on one of them adds the position.
        PathLinearInterpolator[] movable = [wave, shake, .. tornados];
        foreach (var path in movable)
            path.SetWorldPosition(Vector3.Zero);

        var endsWell = file.ReadUInt32() == ConstValue.FILE_END_MAGIC;

        PathCRC = crc;
        Paths = paths;
        PathGroups = pathGroups;
        Fish = fish;
        Groups = groups;
        BoLang = wave;
        DouDongPath = shake;
        LongJuanFeng = tornados;
        return endsWell;

        // Reads entries that take at least so many bytes each.
        T[] ReadMany<T>(int count, int leastBytes, Func<T> read)
        {
            var all = new T[file.CheckedCount(count, leastBytes)];
            for (var i = 0; i < all.Length; i++)
                all[i] = read();
            return all;
        }

        PathLinearInterpolator[] ReadPaths(int count) =>
            ReadMany(count, PathBytes, () => PathLinearInterpolator.Read(file));

        PathPair ReadPair()
        {
            var normal = PathLinearInterpolator.Read(file);
            var inverted = PathLinearInterpolator.Read(file);
            return new(normal, inverted);
        }

        PathGroup ReadGroup()
        {
            var count = file.ReadInt16();
            var normal = ReadPaths(count);
            var inverted = ReadPaths(count);
            return new(normal, inverted);
        }
    }

    public void Write(BinaryWriter file)
    {
        file.Write(PathCRC);
        file.Write((ushort)Paths.Count);
        file.Write((ushort)PathGroups.Count);
        file.Write((ushort)Groups.Count);
        file.Write((ushort)Fish.Count);
        foreach (var (normal, inverted) in Paths)
        {
            normal.Write(file);
            inverted.Write(file);
        }
        foreach (var (normal, inverted) in PathGroups)
        {
            file.Write((short)normal.Length);
            foreach (var path in normal)
                path.Write(file);
            foreach (var path in inverted)
                path.Write(file);
        }
        foreach (var kind in Fish)
            kind.Write(file);
        foreach (var group in Groups)
            group.Write(file);
        BoLang!.Write(file);
        DouDongPath!.Write(file);
        file.Write((short)LongJuanFeng.Count);
        foreach (var path in LongJuanFeng)
            path.Write(file);
        file.Write(ConstValue.FILE_END_MAGIC);
    }

    public PathLinearInterpolator? GetPath(int idx, bool bInverse)
    {
        if (idx < 0 || idx >= Paths.Count)
            return null;

        return bInverse ? Paths[idx].Inverted : Paths[idx].Normal;
    }

    public PathLinearInterpolator[]? GetPathGroup(int idx, bool bInverse)
    {
        if (idx < 0 || idx >= PathGroups.Count)
            return null;

        return bInverse ? PathGroups[idx].Inverted : PathGroups[idx].Normal;
    }

    public ResFishData? GetFishData(byte type) => type < Fish.Count ? Fish[type] : null;

    public GroupDataList? GetFishGroup(ushort groupID) => groupID < Groups.Count ? Groups[groupID] : null;

    public readonly record struct PathPair(PathLinearInterpolator Normal, PathLinearInterpolator Inverted);

    public readonly record struct PathGroup(PathLinearInterpolator[] Normal, PathLinearInterpolator[] Inverted);
}
