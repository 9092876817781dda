namespace Dorvane.Client.Lobby.Profile;

/// <summary>The pages of the account's window.</summary>
public enum Acoount_MgrUI_Type
{
    PasswordMgr_UI,
    BindMobile_UI,
    Phone_Password,
    Certification_UI,
    ReceiverAddress_UI,
}
