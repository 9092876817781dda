namespace Dorvane.Client.Player;

/// <summary>Where a notice comes from. Messages are read once, the others run over the screen.</summary>
public enum MessageType : byte
{
    MT_Table = 1,
    MT_TableMessage,
    MT_Game,
    MT_GameMessage,
    MT_Center,
    MT_CenterMessage,
    MT_User,
    MT_UserMessage,
}
