/*
 * Saves one-byte files under the names of daily and contest rankings, starts PlayerRole, and
 * compares which names are left in the local folder.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

public sealed class CachedListsTests
{
    [Fact]
    public void Only_todays_ranks_and_contests_of_the_last_week_are_kept_over_a_start()
    {
        using var client = new TestClient().ToLogOn();
        var now = SystemTime.Instance.GetSystemDateTime;
        // The ranking day is the date GetWriteSec seconds ago, so just after midnight it may
        // differ from the clock's date.
        var day = now.AddSeconds(-FishConfig.Instance.GetWriteSec());
        string Ranks(DateTime of) => $"Rank_{of.Year}_{of.Month}_{of.Day}.xml";
        string Contest(DateTime end) => $"Month_3_{end.Year}_{end.Month}_{end.Day}_{end.Hour}_{end.Minute}.xml";

        // Names without a valid end time, such as one in month 13, stay, and so do files of other
        // kinds.
        string[] kept =
        [
            Ranks(day),
            Contest(now.AddDays(-6.9)),
            "Month_3_2020_1.xml",
            "Month_3_2020_13_1_1_1.xml",
            "localaudio.dat",
        ];
        string[] old = [Ranks(day.AddDays(-1)), Ranks(day.AddDays(1)), Contest(now.AddDays(-7.1))];
        foreach (var name in kept.Concat(old))
            RuntimeInfo.Instance.SaveLocalFile(name, [1]);

        PlayerRole.Instance.OnInit();
        var left = RuntimeInfo.Instance.GetLocalFiles().Select(Path.GetFileName).ToList();
        Assert.Empty(kept.Except(left));
        Assert.Empty(old.Intersect(left));
    }
}
