namespace Dorvane.Client.Config;

/// <summary>
/// A symbol of the nine-line slot. BonusGamex is the name of its picture. The other names aren't used: SpriteName is a
/// format string for a picture's number, such as "wild_{0}", and AnimSpriteName the beginning of the names of animation
/// frames.
/// </summary>
public sealed record Trov_Card_Config(
    int ID,
    byte AtlasID,
    string SpriteName,
    string AnimSpriteName,
    string GraySpriteName,
    string BonusGamex,
    byte[] AnimAtlasIDList
);
