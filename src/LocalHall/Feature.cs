using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>
/// A feature of the hall, which creates one instance of each subclass, so a new one needs no registration. The
/// constructor only registers handlers. Each handler runs as a transaction: if it throws, its changes are undone and
/// nothing it sent goes out.
/// </summary>
public abstract class Feature(Hall hall)
{
    protected Hall Hall => hall;

    /// <summary>
    /// Handles a command that players send. The player is the one who has logged on over the connection, whatever the
    /// command says; from a connection without a player it is ignored. Each command has one handler: registering a
    /// second one throws.
    /// </summary>
    protected void OnPlayer<T>(NetCmdType id, Action<Player, T> answer)
        where T : NetCmdBase => hall.Register<T>(this, id, (session, cmd) =>
        {
            if (hall.Accounts.PlayerAt(session) is { } player)
                answer(player, cmd);
        });

    /// <summary>Handles a command from any connection, also before the log-on.</summary>
    protected void OnLink<T>(NetCmdType id, Action<Session, T> answer)
        where T : NetCmdBase => hall.Register(this, id, answer);

    /// <summary>Serves a page of the web site to everybody, as JSON or HTML.</summary>
    protected void OnPage(string path, Func<Question, string> answer) => hall.Register(this, path, answer);

    /// <summary>
    /// Serves a page of the web site to players only: the request must hold the user ID and the web token.
    /// </summary>
    protected void OnPage(string path, Func<Player, Question, string> answer) =>
        hall.Register(this, path, call =>
        {
            var player = hall.Entrance.PlayerOf(call);
            return player is null ? null : answer(player, call);
        });

    /// <summary>
    /// Serves generated files: <paramref name="write"/> is called for each download path that begins with
    /// <paramref name="start"/>, such as "xml/rankquib_". It gets the path in lower case and returns null if there is
    /// no such file.
    /// </summary>
    protected void OnFile(string start, Func<string, byte[]?> write) => hall.Files.Add(start, write);

    /// <summary>Runs an action at regular intervals, each time as a transaction of its own.</summary>
    protected void Every(TimeSpan interval, Action act) => hall.Every(interval, act);

    /// <summary>Handles items of this kind when a player gets them. They are not put into his bag.</summary>
    protected void OnGift(EItemType kind, Gift give) => hall.Gifts.Add(kind, give);

    /// <summary>
    /// Handles items of this kind when a player uses them, or when they take effect as soon as he gets them. Items from
    /// his bag have been taken from it already.
    /// </summary>
    protected void OnUse(EItemType kind, Use use) => hall.Uses.Add(kind, use);

    /// <summary>
    /// Whether a text that a player has written has an allowed length and contains no forbidden words.
    /// </summary>
    protected bool IsAllowedText(string? text, int minLength, int maxLength) =>
        // True if the text is allowed, despite the method's name.
        hall.Config.m_ErrorString.CheckStringIsError(minLength, maxLength, text, StringCheckType.SCT_Normal);

    /// <summary>
    /// Returns a record that belongs to the hall and not to a player. Ask for it in each transaction and never keep it:
    /// otherwise changes are not saved.
    /// </summary>
    protected T State<T>()
        where T : class, new()
    {
        var row = hall.BookFile.Find<T>(0);
        hall.BookFile.Watch(row);
        return (T)row.Value!;
    }
}
