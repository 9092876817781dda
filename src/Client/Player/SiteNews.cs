/*
 * Turns the web site's answers into the lists of activities and notices. Each load replaces the
 * whole list, so entries that the site no longer sends disappear.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The web site's activities and notices, in its order. They are loaded again whenever the lobby opens.
/// </summary>
public sealed class SiteNews : Singleton<SiteNews>
{
    /// <summary>
    /// Type of each notice read here; it is set by the client, not taken from the entry.
    /// </summary>
    private const int OfSite = 1;

    public List<SActivityInfo> ActivityList { get; set; } = [];

    public List<SNoticeInfo> NoticeList { get; set; } = [];

    public void LoadActivityList(WebAnswer answer) => ActivityList = answer["data"].Each(ReadActivity);

    public void LoadNoticeList(WebAnswer answer) => NoticeList = answer["data"].Each(ReadNotice);

    /// <summary>
    /// The cast to WebActivityType doesn't check the number: 5, which the enum lacks, is kept as 5.
    /// </summary>
    private static SActivityInfo ReadActivity(WebData entry) =>
        new(
            entry["BeginTime"].To<DateTime>(),
            entry["EndTime"].To<DateTime>(),
            entry["Title"].Text,
            entry["Content"].Text,
            entry["Image"].Text,
            IsHot(entry),
            entry["Sort"].To<int>(),
            (WebActivityType)entry["Type"].To<int>()
        );

    private static SNoticeInfo ReadNotice(WebData entry) =>
        new(
            entry["BeginTime"].To<DateTime>(),
            entry["EndTime"].To<DateTime>(),
            entry["Title"].Text,
            entry["Content"].Text,
            IsHot(entry),
            entry["Sort"].To<int>(),
            OfSite
        );

    /// <summary>
    /// Only the exact text "1" counts as hot; "true" doesn't.
    /// </summary>
    private static bool IsHot(WebData entry) => entry["IsHot"].Text == "1";
}
