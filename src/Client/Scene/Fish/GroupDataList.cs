using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// Fish that one command launches together: either one on each path of a path group (<see cref="PathGroupData"/>), or
/// several schools on one path (<see cref="GroupDataArray"/>).
/// </summary>
public sealed class GroupDataList
{
    public FishPathGroupData? PathGroupData { get; init; }

    /// <summary>
    /// The foremost position: the further a fish's x lies behind this one, the later the fish starts.
    /// </summary>
    public Vector3 FrontPosition { get; init; }

    /// <summary>Indices of the paths on which the group may be launched.</summary>
    public ushort[] PathList { get; init; } = [];

    public GroupData[] GroupDataArray { get; init; } = [];

    public static GroupDataList Read(BinaryReader file)
    {
        var isPathGroup = file.ReadByte() != 0;
        if (isPathGroup)
            return new() { PathGroupData = FishPathGroupData.Read(file) };

        var front = Utility.ReadVec3(file);
        var pathCount = file.ReadUInt16();
        var paths = new ushort[file.CheckedCount(pathCount, sizeof(ushort))];
        for (var i = 0; i < paths.Length; i++)
            paths[i] = file.ReadUInt16();

        var groupCount = file.ReadUInt16();
        var groups = new GroupData[file.CheckedCount(groupCount, GroupData.Bytes)];
        for (var i = 0; i < groups.Length; i++)
            groups[i] = GroupData.Read(file);

        return new()
        {
            FrontPosition = front,
            PathList = paths,
            GroupDataArray = groups,
        };
    }

    public void Write(BinaryWriter file)
    {
        file.Write(PathGroupData is not null);
        if (PathGroupData is not null)
        {
            PathGroupData.Write(file);
            return;
        }
        file.Write(FrontPosition);
        file.Write((ushort)PathList.Length);
        foreach (var path in PathList)
            file.Write(path);
        file.Write((ushort)GroupDataArray.Length);
        foreach (var group in GroupDataArray)
            group.Write(file);
    }
}
