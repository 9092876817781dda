namespace Dorvane.Client.Player;

/// <summary>
/// An activity that the web site announces. Its type decides which button of the lobby it belongs to.
/// </summary>
public sealed record SActivityInfo(
    DateTime BeginTime,
    DateTime EndTime,
    string Title,
    string Content,
    string Image,
    bool IsHot,
    int Sort,
    WebActivityType Type
);
