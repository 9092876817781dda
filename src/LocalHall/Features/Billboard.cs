/*
 * Answers three pages of the web site from fixed tables and texts, and serves the pictures that
 * they refer to. Each answer is built anew for the request, in English or Chinese as the request
 * asks. The lists contain only the addresses of pictures, made by AddressOf; when the client then
 * loads such an address, the download handler FindPicture looks up the file among the hall's
 * assets. Both sides share the prefix in Pictures, so they must change together.
 */
using Dorvane.Client.Player;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// What the web site advertises: activities and notices, each with a picture, and a greeting that each version of the
/// client shows once.
/// </summary>
internal sealed class Billboard : Feature
{
    private const string Pictures = "news/";
    /// <summary>
    /// Both dates are sent as they stand, and nothing here compares them with the clock. An entry
    /// is withdrawn by removing it from its table.
    /// </summary>
    private const string Always = "2020-01-01 00:00:00";
    private const string Forever = "2099-12-31 00:00:00";

    /// <summary>
    /// The advertised activities. The titles of Promotion and Gift must be short, since the lobby also shows them on
    /// buttons.
    /// </summary>
    private static readonly (
        WebActivityType Type,
        string Picture,
        bool IsHot,
        string English,
        string Chinese
    )[] m_Activities =
    [
        (WebActivityType.FirstRecharge, "first_pack", true, "First voyage", "首航礼包"),
        (WebActivityType.MonthCard, "month_card", false, "Month card", "月卡"),
        (WebActivityType.Funds, "fund", true, "Growth fund", "成长基金"),
        (WebActivityType.Promotion, "market", false, "Market", "每日集市"),
        (WebActivityType.Gift, "full_moon", false, "Full moon", "月圆礼包"),
    ];

    private static readonly (string Picture, string English, string Chinese)[] m_Notices =
    [
        ("welcome", "Welcome aboard", "欢迎上船"),
        ("new_day", "A new day at 5", "每天五点更新"),
    ];

    public Billboard(Hall hall)
        : base(hall)
    {
        OnPage("/api/notice/activity", ListActivities);
        OnPage("/api/notice/notice", ListNotices);
        OnPage("/api/notice/update", Greet);
        OnFile(Pictures, FindPicture);
    }

    /// <summary>
    /// The order of the table is the order sent: Sort is 0 for the first activity and 4 for the
    /// fifth. The names of the anonymous object's properties are part of the answer, so renaming
    /// one changes what the client receives.
    /// </summary>
    private static string ListActivities(Question call) =>
        SiteAnswer.Success(m_Activities.Select((activity, index) => new
        {
            BeginTime = Always,
            EndTime = Forever,
            Title = Speak(call, activity.English, activity.Chinese),
            Content = Speak(call, "More gold for your money, each day anew.", "同样的价钱，更多的金币，天天都有。"),
            Image = AddressOf(call, activity.Picture),
            Sort = index,
            IsHot = activity.IsHot ? "1" : "0",
            activity.Type,
        }));

    /// <summary>
    /// Here Content holds the picture's address, whereas an activity has text there and its picture
    /// in Image.
    /// </summary>
    private static string ListNotices(Question call) =>
        SiteAnswer.Success(m_Notices.Select((notice, index) => new
        {
            BeginTime = Always,
            EndTime = Forever,
            Title = Speak(call, notice.English, notice.Chinese),
            Content = AddressOf(call, notice.Picture),
            Sort = index,
            IsHot = "0",
        }));

    private static string Greet(Question call)
    {
        var text = Speak(
            call,
            $"Welcome aboard, captain!\n\nThis hall runs on your own machine: all gold here is play money, and nothing you buy costs a cent.\n\nCome back every day. Checking in brings you gold, and after some days the chests open.\n\nA gift code for newcomers: {GiftCodes.Newcomers}\n\nFair winds!",
            $"船长，欢迎上船！\n\n这个大厅就在你自己的电脑上：付款都是模拟的，买什么都不花一分真钱。\n\n天天来签到，天天有金币，签够了天数还能打开宝箱。\n\n新手兑换码：{GiftCodes.Newcomers}\n\n祝你一帆风顺！"
        );
        return SiteAnswer.Write(new
        {
            StartTime = Always,
            EndTime = Forever,
            Msg = text,
            IsShow = "1",
            Repeat = 1,
        });
    }

    private byte[]? FindPicture(string path)
    {
        // The path comes from the client: it is only compared with the names of these pictures, never opened.
        var name = path[Pictures.Length..];
        var files = Hall.Assets.List("Look/News");
        // Only the end of each file name is compared, ignoring case because the path arrives in
        // lower case, and the first match wins. So no picture's name may be the end of another's:
        // "card" would also fit "month_card_en.jpg".
        var picture = files.FirstOrDefault(file => file.EndsWith(name, StringComparison.OrdinalIgnoreCase));
        return picture is null ? null : GameTables.Load(Hall.Assets, picture).Bytes;
    }

    private static string Speak(Question call, string english, string chinese) => call.IsEnglish ? english : chinese;

    /// <summary>
    /// Builds the address from the picture's bare name: "fund" becomes "news/fund_en.jpg" below the
    /// site for an English request, and "news/fund_zh.jpg" otherwise. Each picture in the tables
    /// therefore needs two files, one for each language.
    /// </summary>
    private static string AddressOf(Question call, string picture)
    {
        var language = call.IsEnglish ? "en" : "zh";
        return $"{call.Site}/{Pictures}{picture}_{language}.jpg";
    }
}
