namespace Dorvane.Client.Scene;

/// <summary>A player at the table, with his seat and cannon.</summary>
public sealed class ScenePlayer(PlayerExtraData player, byte clientSeat, Launcher launcher)
{
    public PlayerExtraData Player => player;

    public byte ClientSeat => clientSeat;

    public Launcher Launcher => launcher;

    public byte RateIndex { get; set; }
}
