namespace Dorvane.Client.Lobby.Profile;

/// <summary>The pages of the player's own window.</summary>
public enum curPanelType
{
    UserInfo,
    ChangeHead,
    ModifiedNormal,
    ModifiedPassWord,
    ModifiedBindPhone,
    ModifiedBindPhoneSuceess,
}
