/*
 * Loads and saves a school's settings as a 20-byte binary record, whose field order Read and Write
 * must share.
 */
namespace Dorvane.Client.Scene;

/// <summary>A school with one fish on each path of a path group.</summary>
public sealed record FishPathGroupData : FishSchool
{
    public required ushort PathGroupIndex { get; init; }

    public static FishPathGroupData Read(BinaryReader file)
    {
        // Initializers run in the order written, so reordering them would assign the wrong bytes.
        var data = new FishPathGroupData
        {
            PathGroupIndex = file.ReadUInt16(),
            Speed = file.ReadSingle(),
            FishIndex = file.ReadByte(),
            FishScaling = file.ReadSingle(),
            ActionSpeed = file.ReadSingle(),
            ActionUnite = file.ReadByte() != 0,
        };
        file.ReadUInt32(); // reserved
        return data;
    }

    public void Write(BinaryWriter file)
    {
        file.Write(PathGroupIndex);
        file.Write(Speed);
        file.Write(FishIndex);
        file.Write(FishScaling);
        file.Write(ActionSpeed);
        file.Write(ActionUnite);
        // Fills the four bytes that Read skips; a value found there isn't kept.
        file.Write(0u);
    }
}
