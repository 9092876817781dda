namespace Dorvane.Client.Config;

/// <summary>
/// A symbol of the nine-line slot and its pictures. SpriteName is a format string for the picture's number, such as "wild_{0}". AnimSpriteName is the beginning
/// of the names of its animation frames.
/// </summary>
public sealed record Trov_Card_Config(
    int ID, byte AtlasID, string SpriteName, string AnimSpriteName, string GraySpriteName, string BonusGamex, byte[] AnimAtlasIDList);
