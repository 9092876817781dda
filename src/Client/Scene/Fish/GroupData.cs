using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// A school on one path. In <see cref="PosList"/>, x determines how far behind the front a fish starts; y and z are its
/// distance from the path.
/// </summary>
public sealed record GroupData : FishSchool
{
    /// <summary>Least size in the file: kind, count of fish, three factors and a flag.</summary>
    public const int Bytes = 1 + 2 + 3 * 4 + 1;

    public required Vector3[] PosList { get; init; }

    public static GroupData Read(BinaryReader file)
    {
        var kind = file.ReadByte();
        var count = file.ReadUInt16();
        var data = new GroupData
        {
            FishIndex = kind,
            FishScaling = file.ReadSingle(),
            Speed = file.ReadSingle(),
            ActionSpeed = file.ReadSingle(),
            ActionUnite = file.ReadByte() != 0,
            PosList = new Vector3[file.CheckedCount(count, 3 * sizeof(float))],
        };
        for (var i = 0; i < data.PosList.Length; i++)
            data.PosList[i] = Utility.ReadVec3(file);
        return data;
    }

    public void Write(BinaryWriter file)
    {
        file.Write(FishIndex);
        file.Write((ushort)PosList.Length);
        file.Write(FishScaling);
        file.Write(Speed);
        file.Write(ActionSpeed);
        file.Write(ActionUnite);
        foreach (var place in PosList)
            file.Write(place);
    }
}
