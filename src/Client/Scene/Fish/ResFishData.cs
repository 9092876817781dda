using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>The body of one kind of fish.</summary>
/// <param name="Size">Length, height and thickness in the world, at scale 1.</param>
/// <param name="ClipLength">Seconds of each clip, by <see cref="FishClipType"/>; 0 where it has none.</param>
public sealed record ResFishData(Vector3 Size, float[] ClipLength)
{
    public const int Bytes = 3 * 4 + 4 * 4 + Clips * 4;

    private const int Clips = (int)FishClipType.CLIP_MAX;

    public static ResFishData Read(BinaryReader file)
    {
        var size = Utility.ReadVec3(file);
        Utility.ReadQuaternion(file); // in nobody's use
        return new(size, [file.ReadSingle(), file.ReadSingle(), file.ReadSingle(), file.ReadSingle()]);
    }

    public void Write(BinaryWriter file)
    {
        file.Write(Size);
        file.Write(Quaternion.Identity);
        for (var i = 0; i < Clips; i++)
            file.Write(ClipLength[i]);
    }
}
