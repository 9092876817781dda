using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>
/// One thing that the hall can do. The hall makes one of each class derived from this, so a new one needs no other file. Its constructor says what it
/// answers; all else belongs into the answers.
/// An answer is a turn: all that it changes is written together. If it throws, nothing has changed, and nobody hears what it had sent.
/// </summary>
public abstract class Feature(Hall hall)
{
    protected Hall Hall => hall;

    /// <summary>
    /// Answers a command of players. Who asks is known by his link, whatever the command says; others are not heard. Each command has one owner: a second one
    /// throws.
    /// </summary>
    protected void OnPlayer<T>(NetCmdType id, Action<Player, T> answer) where T : NetCmdBase => hall.Register<T>(this, id, (session, cmd) =>
    {
        if (hall.Accounts.PlayerAt(session) is { } player)
            answer(player, cmd);
    });

    /// <summary>Answers a command of anybody, for what comes before the log-on.</summary>
    protected void OnLink<T>(NetCmdType id, Action<Session, T> answer) where T : NetCmdBase => hall.Register(this, id, answer);

    /// <summary>Answers a page of the web site, for anybody: JSON, or HTML.</summary>
    protected void OnPage(string path, Func<Question, string> answer) => hall.Register(this, path, answer);

    /// <summary>The same for a player, who proves himself by his number and his web token.</summary>
    protected void OnPage(string path, Func<Player, Question, string> answer) =>
        hall.Register(this, path, call => hall.Entrance.PlayerOf(call) is { } player ? answer(player, call) : null);

    /// <summary>
    /// Publishes files that nobody wrote: the download server has all whose path below its root begins so, such as "xml/rankquib_". Clients ask in small letters.
    /// Null for one that there is not.
    /// </summary>
    protected void OnFile(string start, Func<string, byte[]?> write) => hall.Files.Add(start, write);

    /// <summary>Does something again and again, each time in a turn of its own.</summary>
    protected void Every(TimeSpan interval, Action act) => hall.Every(interval, act);

    /// <summary>What items of a kind do when somebody gets them, instead of lying in his bag.</summary>
    protected void OnGift(EItemType kind, Gift give) => hall.Gifts.Add(kind, give);

    /// <summary>What items of a kind do when somebody uses them out of his bag. They are taken from him before.</summary>
    protected void OnUse(EItemType kind, Use use) => hall.Uses.Add(kind, use);

    /// <summary>A record that belongs to the hall and to no player. To be asked for anew in each turn, never kept.</summary>
    protected T State<T>() where T : class, new()
    {
        var row = hall.BookFile.Find<T>(0);
        hall.BookFile.Watch(row);
        return (T)row.Value!;
    }
}
