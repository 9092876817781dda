namespace Dorvane.Client.LogOn;

/// <summary>How far an attempt to log on has come.</summary>
public enum LogonState : byte
{
    /// <summary>The player has the choice.</summary>
    LOGON_INIT,

    // What was asked for.
    LOGON_FAST_LOGINNING,
    LOGON_REGISTER_LOGINNING,
    LOGON_REGISTER_PHONE,
    LOGON_NORMAL_LOGINNING,
    LOGON_PHONE_GETCHECK,
    LOGON_PHONE_LOGINNING,

    LOGON_CONNECTING,

    /// <summary>The log-on server has been asked.</summary>
    LOGON_WAIT_RESULT,

    /// <summary>The hall has been asked.</summary>
    LOGON_WAIT_HALL_RESULT,

    LOGON_ACCOUNT_OR_PWD_ERROR,
    LOGON_NET_ERROR,

    /// <summary>It came to nothing: the windows offer the choice again.</summary>
    LOGON_ERROR,

    LOGON_CONNECT_HALL,
    LOGON_HALL_ERROR,
    LOGON_LOGINED,

    /// <summary>The log-on server is full and lets the player wait his turn.</summary>
    LOGON_WRITE,

    /// <summary>The player logs in at the publisher's service.</summary>
    LOGON_SDK_LOGON_WAIT,

    // More that can be asked for.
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
