/*
 * Checks how the VIP levels of FishConfig build on one another, using three levels made in the
 * constructor. Level and Numbers write the XML, LoadFishVipConfig reads it, and the tests ask the
 * resulting tagRoleVipConfig. The expected values all follow from the few numbers that differ from
 * 0 in the constructor, so changing one of them changes the results of both tests.
 */
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public class VipTests
{
    private readonly tagRoleVipConfig m_Vip;

    public VipTests()
    {
        var config = new FishConfig();
        config.LoadFishVipConfig(
            new XElement(
                "FishVips",
                Numbers(
                    "DefaultLauncherReBoundNum MustBeBindPhoneVipLevel DefaultAlmsSum DefaultUseMedalSum DefaultTaxRate IsCanLauncherCrazy IsCanLauncherAutoFire"
                ),
                new XAttribute("DefaultAddFriendSum", 50),
                new XAttribute("DefaultTaxRateTamsel", 50),
                Level(1, rebounds: 1, friends: 10, launcher: 2),
                Level(2, rebounds: 0, friends: 5, launcher: 2, autoFire: 1),
                Level(3, rebounds: 2, friends: 0, launcher: 4)
            )
        );
        m_Vip = config.m_VipConfig;
    }

    [Fact]
    public void A_level_gives_what_it_adds_and_all_that_the_levels_before_it_add()
    {
        // The rebounds add up from level to level: 1, then 1 + 0 = 1, then 1 + 2 = 3. Launcher 2
        // is given by levels 1 and 2 but appears only once in the total.
        Assert.Equal([1, 1, 3], m_Vip.VipMap.Values.Select(static vip => (int)vip.TotalLevel.LauncherReBoundNum));
        Assert.Equal(
            [2, 4],
            m_Vip.VipMap[3].TotalLevel.CanUseLauncher.Keys.Order().Select(static launcher => (int)launcher)
        );
        // The default of 50 counts for level 0 and for the unknown level 9. The levels add 10, 5
        // and 0 to it, which gives 60, 65 and 65.
        Assert.Equal([50u, 60u, 65u, 65u, 50u], new byte[] { 0, 1, 2, 3, 9 }.Select(m_Vip.GetMaxFriendSum));
        // The attribute holds 50, so the rate is read in thousandths: 50 / 1000 = 0.05.
        Assert.Equal(0.05f, m_Vip.DefaultTaxRateTamsel);
    }

    [Fact]
    public void The_level_that_opens_something_is_named_and_firing_by_itself_does_not_pass_on()
    {
        // No level gives launcher 1, so the answer is 0. Launcher 2 comes with levels 1 and 2, and
        // the lower one is named.
        Assert.Equal(
            [0, 1, 3],
            new byte[] { 1, 2, 4 }.Select(launcher => (int)m_Vip.GetVipLevelBuLauncherType(launcher))
        );
        Assert.Equal((2, 0), (m_Vip.GetAutoNeedVip(), m_Vip.GetCrazySkillNeedVip()));
        Assert.Equal([false, true, false], new byte[] { 1, 2, 3 }.Select(m_Vip.IsCanUseAutoSKill));

        // The setting for all players opens automatic fire even for level 0, which has no entry in
        // the map.
        m_Vip.bIsCanLauncherAutoFire = 1;
        Assert.True(m_Vip.IsCanUseAutoSKill(0));
    }

    private static XElement Level(int level, int rebounds, int friends, int launcher, int autoFire = 0) =>
        new(
            "Vip",
            new XAttribute("VipLevel", level),
            new XAttribute("LauncherReBoundNum", rebounds),
            new XAttribute("AddFriendSum", friends),
            new XAttribute("AddLauncherID", launcher),
            new XAttribute("IsCanLauncherAutoFire", autoFire),
            Numbers(
                "UpperVipLevel VipName VipTitle VipDec RechargeRMBSum TaxRate AddAlmsSum AddAlmsRate AddMonthScoreRate AddRechargeRebate "
                    + "AddCatchFishRate AddUseMedalSum IsCanLauncherLocking IsCanLauncherCrazy"
            )
        );

    /// <summary>
    /// Gives each name the value 0. An XElement throws if it gets the same attribute twice, so a
    /// name listed here must not also be set separately on the same element.
    /// </summary>
    private static IEnumerable<XAttribute> Numbers(string names) =>
        names.Split(' ').Select(static name => new XAttribute(name, 0));
}
