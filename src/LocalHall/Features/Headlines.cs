/*
 * Registers four handlers under web paths when the feature is constructed; nothing here changes
 * afterwards, so each answer depends only on constant texts and the language. The scrolling lines
 * are returned as JSON built by hand, the other three as pages written by SitePage. Two handlers
 * choose the language by the request, the other two by the hall's own setting through Speak.
 */
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// The hall's own messages, which scroll across the screen now and then, and the web site's pages about help, prizes
/// and web games.
/// </summary>
internal sealed class Headlines : Feature
{
    /// <summary>
    /// Both texts go into JSON exactly as written, including the gift code, so neither may contain
    /// a straight double quote, a backslash or a line break. The curly quotes in the Chinese texts
    /// do no harm.
    /// </summary>
    private static readonly (int RepeatTime, string English, string Chinese)[] m_Lines =
    [
        (420, "Bigger shots win more gold. Press + beside your cannon.", "炮台倍数越高，赢得越多。点炮台旁的加号试试。"),
        (600, "Small fish pay for your shots. The great ones make you rich!", "小鱼够付炮弹钱，大鱼才让你发财！"),
        (
            750,
            $"A gift for tonight's sailors: type {GiftCodes.Holiday} where the lobby says Code.",
            $"今晚的礼物：在大厅点“兑换码”，输入{GiftCodes.Holiday}。"
        ),
        (
            900,
            "Out of gold? Press the gift at the left of the sea: the hall gives you some.",
            "金币用完了？点渔场左边的礼物，大厅会送你一些。"
        ),
    ];

    public Headlines(Hall hall)
        : base(hall)
    {
        // This handler and the next ignore the request, since their language comes from the hall.
        OnPage("/api/notice/horselamp", _ => ListLines());
        OnPage("/api/ostrel/help", _ => ExplainPrizes());
        OnPage("/index/index/contact", Help);
        OnPage("/index/index/h5games", ListWebGames);
    }

    private string ExplainPrizes()
    {
        var uses = Speak(
            "Red packets from the sea are good for gold, things and prizes. Some prizes ask where to send them first.",
            "海里捞到的红包券可以换金币、道具和奖品。有些奖品要先告诉我们寄到哪里。"
        );
        var notice = Speak(
            "It is all play: no card here buys anything, and no money leaves this machine.",
            "这里都是游戏奖品：卡买不了东西，钱也不会离开这台电脑。"
        );
        return SitePage.Write(Speak("Prizes", "兑换"), uses, notice);
    }

    private static string Help(Question call) =>
        call.IsEnglish
            ? SitePage.Write(
                "Help",
                "This hall runs on your own machine, and you are its captain.",
                "Something is stuck? Log out and in again, or restart the game: your gold and your things stay.",
                $"Whoever reads this far gets a present. Gift code: {GiftCodes.Club}"
            )
            : SitePage.Write(
                "客服",
                "这个大厅就在你自己的电脑上，船长就是你。",
                "遇到问题？退出登录再回来，或者重新启动游戏：你的金币和物品都会留着。",
                $"读到这里的人有礼物。兑换码：{GiftCodes.Club}"
            );

    private static string ListWebGames(Question call) =>
        call.IsEnglish
            ? SitePage.Write(
                "Web games",
                "Every game of this hall is in the program itself, and there are none to play on a web page yet.",
                "Go back to the lobby and press \"All games\": reels, cards, a race and a penguin are waiting for you."
            )
            : SitePage.Write(
                "网页游戏",
                "这个大厅的游戏都在程序里，暂时还没有能在网页上玩的。",
                "回到大厅，点“更多游戏”：转轮、斗牌、赛车和企鹅都在等你。"
            );

    /// <summary>
    /// Rebuilds the whole list at each call, so a change of the hall's language shows in the next
    /// answer.
    /// </summary>
    private string ListLines()
    {
        var id = 0;
        var rows = new List<string>();
        foreach (var line in m_Lines)
        {
            // IDs follow the position in the array, from 1: the line with 420 gets 1, the one with
            // 900 gets 4. Inserting a line shifts the IDs of those after it.
            id++;
            var text = Speak(line.English, line.Chinese);
            // With two dollar signs, single braces are literal JSON and only double ones insert
            // values.
            rows.Add(
                $$"""{"ID":{{id}},"BeginTime":"2020-01-01 00:00:00","EndTime":"2099-12-31 00:00:00","RepeatTime":{{line.RepeatTime}},"Content":"{{text}}"}"""
            );
        }
        // Join puts commas only between rows, as JSON demands; without rows the result would be an
        // empty array.
        return $$"""{"data":[{{string.Join(',', rows)}}]}""";
    }

    private string Speak(string english, string chinese) => Hall.SpeaksEnglish ? english : chinese;
}
