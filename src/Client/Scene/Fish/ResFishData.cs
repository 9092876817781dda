using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Body size and clip lengths of one kind of fish.</summary>
/// <param name="Size">Length, height and thickness in world units, at scale 1.</param>
/// <param name="ClipLength">Length of each clip in seconds, by <see cref="FishClipType"/>; 0 for a clip that the kind
/// doesn't have.</param>
public sealed record ResFishData(Vector3 Size, float[] ClipLength)
{
    /// <summary>Size in the file: the body's size, an unused rotation and the lengths of the clips.</summary>
    public const int Bytes = 3 * 4 + 4 * 4 + Clips * 4;

    private const int Clips = (int)FishClipType.CLIP_MAX;

    public static ResFishData Read(BinaryReader file)
    {
        var size = Utility.ReadVec3(file);
        Utility.ReadQuaternion(file); // unused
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
