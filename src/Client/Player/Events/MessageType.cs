namespace Dorvane.Client.Player;

/// <summary>
/// The source of a notice. Types that end in "Message" are shown as a tip; the others scroll across the screen.
/// </summary>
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
