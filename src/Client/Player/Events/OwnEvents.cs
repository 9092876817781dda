namespace Dorvane.Client.Player;

// Events about the player that have no number in MsgEventType.

/// <summary>The player's head picture has changed: he chose another one or uploaded his own.</summary>
public sealed record ChangeHeadIconEvent;

/// <summary>The result of requesting a verification code for a phone.</summary>
public sealed record OnGetPhoneVerificationNumReuslt(bool IsSuccess, string Error);

/// <summary>The server's answer whether the player may bind the phone: 0 if he may.</summary>
public sealed record IsCanBindTelphone(byte Result);

public sealed record BindTelphoneResult(byte Result);

/// <summary>The challenge in a room begins or ends.</summary>
/// <param name="Room">The room's ID, or <see cref="AllRooms"/> if the whole list of challenges has been
/// reloaded.</param>
public sealed record ChallengeChange(int Room)
{
    public const int AllRooms = -1;
}

/// <summary>The server has accepted the player's new password.</summary>
public sealed record PasswordChanged;

/// <summary>The player has got diamonds.</summary>
public sealed record DiamondsGained;

/// <summary>The code with which the player binds his chat app account.</summary>
public sealed record WeixinBindCode(string Code);
