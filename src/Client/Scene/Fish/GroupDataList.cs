using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// What one launch sends out: either a fish on every path of a path group (<see cref="PathGroupData"/>),
/// or several sub-groups on one path, each fish at its own place among the others.
/// </summary>
public sealed class GroupDataList
{
    public FishPathGroupData? PathGroupData { get; init; }

    /// <summary>The foremost point: a fish starts as much later as it lies behind this x.</summary>
    public Vector3 FrontPosition { get; init; }

    /// <summary>The paths that it may be launched on.</summary>
    public ushort[] PathList { get; init; } = [];

    public GroupData[] GroupDataArray { get; init; } = [];

    public static GroupDataList Read(BinaryReader file)
    {
        if (file.ReadByte() != 0)
            return new() { PathGroupData = FishPathGroupData.Read(file) };

        var front = Utility.ReadVec3(file);
        var paths = new ushort[file.Fitting(file.ReadUInt16(), 2)];
        for (var i = 0; i < paths.Length; i++)
            paths[i] = file.ReadUInt16();
        var groups = new GroupData[file.Fitting(file.ReadUInt16(), GroupData.Bytes)];
        for (var i = 0; i < groups.Length; i++)
            groups[i] = GroupData.Read(file);
        return new() { FrontPosition = front, PathList = paths, GroupDataArray = groups };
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
