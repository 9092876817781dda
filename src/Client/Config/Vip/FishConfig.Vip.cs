/*
 * Builds the VIP settings from an XML section: first the defaults, then one entry for each Vip
 * element. A level stores both what it adds itself and the total up to it, so the elements are
 * read in table order with a running list of benefits that LoadFishVipConfig extends and ReadVip
 * evaluates.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagRoleVipConfig m_VipConfig = new();

    public void LoadFishVipConfig(XElement section)
    {
        // The field is assigned only after all defaults are read, so the old settings stay if one
        // of these reads throws. DefaultTaxRateTamsel is divided by 1000, so 25 in the table
        // becomes 0.025, while dwDefaultTaxRate keeps the table's number.
        m_VipConfig = new()
        {
            DefaultLauncherReBoundNum = section.U8("DefaultLauncherReBoundNum"),
            MustBeBindPhoneVipLevel = section.U8("MustBeBindPhoneVipLevel"),
            DefaultAlmsSum = section.U8("DefaultAlmsSum"),
            DefaultUseMedalSum = section.U8("DefaultUseMedalSum"),
            dwDefaultAddFriendSum = section.U32("DefaultAddFriendSum"),
            dwDefaultTaxRate = section.U32("DefaultTaxRate"),
            DefaultTaxRateTamsel = section.U32("DefaultTaxRateTamsel") / 1000f,
            bIsCanLauncherCrazy = section.U8("IsCanLauncherCrazy"),
            bIsCanLauncherAutoFire = section.U8("IsCanLauncherAutoFire"),
        };

        // The table lists the levels from the lowest to the highest. Each one includes the benefits of those before it.
        var benefits = new List<tagVipEffer>();
        foreach (var element in section.Elements("Vip"))
        {
            // Must come before ReadVip, which takes the last entry as this level's own. At the
            // third element the list holds three entries: CurrceyLevel is the third, and
            // TotalLevel is made from all three.
            benefits.Add(ReadVipEffer(element));
            var vip = ReadVip(element, benefits);
            m_VipConfig.VipMap.AddUnique(element, vip.VipLevel, vip);
        }
    }

    /// <param name="benefits">What each level up to this one adds, this one's last.</param>
    private static tagVipOnce ReadVip(XElement vip, List<tagVipEffer> benefits) =>
        new()
        {
            VipLevel = vip.U8("VipLevel"),
            UpperVipLevel = vip.U8("UpperVipLevel"),
            VipName = vip.Text("VipName"),
            VipTitle = vip.Text("VipTitle"),
            VipDec = vip.Text("VipDec"),
            NeedRechatgeRMBSum = vip.U32("RechargeRMBSum"),
            TaxRate = vip.U32("TaxRate") / 1000f,
            CurrceyLevel = benefits[^1],
            TotalLevel = tagVipEffer.Sum(benefits),
        };

    /// <summary>
    /// Reads only what this level adds. The rates stay whole numbers as in the table, unlike
    /// TaxRate in ReadVip.
    /// </summary>
    private static tagVipEffer ReadVipEffer(XElement vip)
    {
        var benefits = new tagVipEffer
        {
            LauncherReBoundNum = vip.U8("LauncherReBoundNum"),
            AddAlmsSum = vip.U8("AddAlmsSum"),
            AddAlmsRate = vip.U32("AddAlmsRate"),
            AddMonthScoreRate = vip.U32("AddMonthScoreRate"),
            AddRechargeRebate = vip.U32("AddRechargeRebate"),
            AddCatchFishRate = vip.U32("AddCatchFishRate"),
            dwAddFriendSum = vip.U32("AddFriendSum"),
            AddUseMedalSum = vip.U8("AddUseMedalSum"),
            IsCanLauncherLocking = vip.U8("IsCanLauncherLocking"),
            IsCanLauncherCrazy = vip.U8("IsCanLauncherCrazy"),
            IsCanLauncherAutoFire = vip.U8("IsCanLauncherAutoFire"),
        };
        var addedCannon = vip.U8("AddLauncherID");
        // Marks just the cannon named by this element; with AddLauncherID 5, entry 5 becomes 1.
        // Cannons of earlier levels are marked in their own list entries.
        benefits.CanUseLauncher[addedCannon] = 1;
        return benefits;
    }
}
