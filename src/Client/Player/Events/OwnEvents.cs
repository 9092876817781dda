namespace Dorvane.Client.Player;

// What happens to the player beside the numbered events: it comes from him, the web site or the clock.

/// <summary>He has another face, or his own picture has changed.</summary>
public sealed record ChangeHeadIconEvent;

/// <summary>A code was sent to a phone, or not.</summary>
public sealed record OnGetPhoneVerificationNumReuslt(bool IsSuccess, string Error);

/// <summary>Whether the phone may be bound: 0 for yes.</summary>
public sealed record IsCanBindTelphone(byte Result);

public sealed record BindTelphoneResult(byte Result);

/// <summary>A room's challenge begins or ends; AllRooms stands for a new list.</summary>
public sealed record ChallengeChange(int Room)
{
    public const int AllRooms = -1;
}

/// <summary>The server has taken the player's new password.</summary>
public sealed record PasswordChanged;

/// <summary>He has more diamonds than before.</summary>
public sealed record DiamondsGained;

/// <summary>The code by which the chat app knows him.</summary>
public sealed record WeixinBindCode(string Code);
