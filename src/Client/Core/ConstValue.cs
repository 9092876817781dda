namespace Dorvane.Client.Core;

/// <summary>Constants that several features share.</summary>
public static class ConstValue
{
    public const float INV255 = 0.003921569f;
    public const float NEAR_Z = 100;
    public const float FAR_Z = 2000;
    public const float NEAR_HALF_WIDTH = 31.347f;
    public const float NEAR_HALF_HEIGHT = 17.6327f;
    public const float InvShortMaxValue = 1 / 32767f;
    public const uint FILE_END_MAGIC = 0x2BA7EBA3;
    public const int PLAYER_MAX_NUM = 4;
    public const int MAX_LAUNCHER_NUM = 5;
    public const int Max_LAUNCHER_BULLET_NUM = 3;

    /// <summary>Seconds for which nobody can shoot while the fish leave to make room for a formation.</summary>
    public const float CLEAR_TIME = 6.5f;
    public const float START_POS = -3000;

    /// <summary>Milliseconds after which the effect of a command about fish isn't shown any more.</summary>
    public const int FISH_OVER_TIME = 3000;
    public const byte INVALID_FISH_TYPE = 255;
    public const uint HEARBEAT_ID = 0xFFFFFFFF;
    public const uint PING_ID = 0x8FFFFFFF;

    /// <summary>
    /// Passed to the lobby when a player returns from a fish room, so that the lobby opens its list of rooms.
    /// </summary>
    public const string IsRetrunFromGame = "IsRetrunFromGame";
}
