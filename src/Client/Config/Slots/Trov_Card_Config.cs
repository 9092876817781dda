namespace Dorvane.Client.Config;

/// <summary>A symbol of the nine-line slot and its pictures. SpriteName takes the picture's number, AnimSpriteName begins the names of its frames.</summary>
public sealed record Trov_Card_Config(
    int ID, byte AtlasID, string SpriteName, string AnimSpriteName, string GraySpriteName, string BonusGamex, byte[] AnimAtlasIDList);
