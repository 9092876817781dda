namespace Dorvane.Client.LogOn;

/// <summary>
/// The buttons of the first screen, named like their nodes in the layout. The layout has no BtnLogon_QQ.
/// </summary>
public enum LogonInitWndBtnType
{
    BtnBeAgree,
    BtnShowAgreemnet,
    BtnAboutOur,
    BtnStartGame,
    BtnLogon_Account_Resgiter,
    BtnLogon_Phone_Resgiter,
    BtnLogon_Account,
    BtnLogon_Phone,
    BtnLogonChangeAccout,
    BtnLogon_Facebook,
    BtnLogon_WeiXin,
    BtnLogon_QQ,
    BtnLogon_Guest,
    BtnLogon_Google,
    BtnPrivacyPolicy,
    BtnLang,
}
