namespace Dorvane.Client.LogOn;

/// <summary>Progress of a log-on.</summary>
public enum LogonState : byte
{
    /// <summary>The player can choose how to log on.</summary>
    LOGON_INIT,

    // Requests to the log-on server.
    LOGON_FAST_LOGINNING,
    LOGON_REGISTER_LOGINNING,
    LOGON_REGISTER_PHONE,
    LOGON_NORMAL_LOGINNING,
    LOGON_PHONE_GETCHECK,
    LOGON_PHONE_LOGINNING,

    LOGON_CONNECTING,

    /// <summary>
    /// Waits for the log-on server's reply. After some requests, the client waits in the request's own state instead.
    /// </summary>
    LOGON_WAIT_RESULT,

    /// <summary>Waits for the hall's reply.</summary>
    LOGON_WAIT_HALL_RESULT,

    LOGON_ACCOUNT_OR_PWD_ERROR,
    LOGON_NET_ERROR,

    /// <summary>
    /// The attempt has ended without a log-on: it failed, or the player had only requested something else, such as a
    /// new password. The log-on window opens again.
    /// </summary>
    LOGON_ERROR,

    LOGON_CONNECT_HALL,
    LOGON_HALL_ERROR,
    LOGON_LOGINED,

    /// <summary>The log-on server is full and has put the player in a queue.</summary>
    LOGON_WRITE,

    /// <summary>The player is logging on through the publisher's service.</summary>
    LOGON_SDK_LOGON_WAIT,

    // More requests to the log-on server.
    LOGON_SDK_LOGINNING,
    LOGON_PHONE_SECPWD,
    LOGON_WEIXIN_LOGINNING,
    LOGON_QQ_LOGINNING,
    LOGON_GETACCOUNT,
    LOGON_CHECKCODE_REQUEST,
    LOGON_BindTelphoneRequest,
    LOGON_BindTelphoneCheckCodeRequest,
    LOGON_Channel_LOGINNING,
    LOGON_PHONEANDCODELOGON,
    LOGON_SHANYANLOGON,
    LOGON_FACEBOOK_LOGON,
    LOGON_GOOGLE_LOGON,
}
