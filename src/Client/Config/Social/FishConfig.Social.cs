/*
 * Turns XML sections into config objects, many of them about sharing, invitations and rewards.
 * Each public loader handles one section and uses no result of another, so they can run in any
 * order. The fields start with default objects, so they aren't null before a load. Some loaders
 * replace the object, while others change one member of the existing one; only in the second case
 * does code that kept a reference see the new value.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public RoleShareOpenConfig m_shareOpen = new();
    public tagPriceGameConfig tagPriceGameConfig = new();
    public FishFundsConfig m_fishFundsConfig = new();
    public AdaptMobileKeyBoard m_keyboardconfig = new();
    public RoleOpenIdConfig m_openid = new();
    public tagShareConfig m_ShareConfig = new();
    public tagFishUrl m_FishUrl = new();
    public tagUmengConfig m_UmengConfig = new();
    public tagFishHongBaoConfig m_FishHongBaoConfig = new();
    public FishInviteConfig m_fishInviteConfig = new();

    /// <summary>
    /// Changes the existing object in place. The attribute is spelled minGold, the field minGlod.
    /// </summary>
    public void LoadShareOpenConfig(XElement section) => m_shareOpen.minGlod = section.U32("minGold");

    public void LoadPriceGameConfig(XElement section) =>
        tagPriceGameConfig = new()
        {
            FishGoleRate = section.I32("FishGoleRate"),
            FishGoldRefreshTime = section.I32("FishGoldRefreshTime"),
            GetAllServerInfoTime = section.I32("GetAllServerInfoTime"),
        };

    /// <summary>
    /// FundsRewardInfo has no day numbers: the first FundDay becomes index 0, the second index 1,
    /// so the order of the elements counts.
    /// </summary>
    public void LoadFishFundsConfig(XElement section) =>
        m_fishFundsConfig = new()
        {
            TimeOfValidity = section.U32("TimeOfValidity"),
            ShopBuyID = section.U32("ShopBuyID"),
            FundsRewardInfo = [.. section.Elements("FundDay").Select(static day => day.U32("RewardID"))],
        };

    public void LoadKeyBoardConfig(XElement section) =>
        m_keyboardconfig = new()
        {
            IsIosActive = section.Flag("IsIosActive"),
            IosOffeset = section.I32("IosOffeset"),
            IsAndriodActive = section.Flag("IsAndriodActive"),
            AndroidOffset = section.I32("AndroidOffset"),
        };

    public void LoadOpenidConfig(XElement section) => m_openid.saveTime = section.U32("saveTime");

    /// <summary>
    /// The reward steps are nested in GameShareRewards, whereas the ShareOnce elements are direct
    /// children of the section.
    /// </summary>
    public void LoadShareConfig(XElement section)
    {
        m_ShareConfig = new()
        {
            ShareReward = section.U32("ShareReward"),
            GameShareSumEachDay = section.U32("GameShareSumEachDay"),
            shareRewardList =
                [.. section.Child("GameShareRewards").Elements("GameShareReward").Select(ReadShareReward)],
        };
        // The new config starts with an empty map, so packages dropped from the table disappear on
        // a reload. Assigning through the indexer, unlike Add, lets a name occur twice.
        foreach (var package in section.Elements("ShareOnce"))
            m_ShareConfig.PackageMap[package.Text("PackageName")] = true;
    }

    private static tagShareGold ReadShareReward(XElement step) =>
        new(step.U32("WinGold"), step.U32("MaxGold"), step.U32("Reward"));

    public void LoadFishUrlConfig(XElement section) => m_FishUrl.getCodeMd5 = section.Text("getCodeMd5");

    /// <summary>
    /// Replaces the list as a whole but keeps the object that holds it, so a second load doesn't
    /// append to the first.
    /// </summary>
    public void LoadUmengConfig(XElement section) =>
        m_UmengConfig.m_UmengPackages = [.. section.Elements("Package").Select(ReadUmengPackage)];

    private static tagUmengPackageInfo ReadUmengPackage(XElement package) =>
        new(package.Text("Name"), package.Text("iOS_AppKey"), package.Text("Android_AppKey"));

    /// <summary>
    /// HongBaoInfoMap is keyed by FishType, and is filled only after the new object is in the
    /// field.
    /// </summary>
    public void LoadHongBaoConfig(XElement section)
    {
        m_FishHongBaoConfig = new()
        {
            GlobelEachMedal = section.U32("GlobelEachMedal"),
            ShowMedalRate = section.F32("ShowMedalRate"),
        };
        m_FishHongBaoConfig.HongBaoInfoMap.Fill(
            section.Elements("Item"),
            static fish => new(fish.U32("FishType"), fish.F32("RewardMedalRate")),
            static fish => fish.FishType
        );
    }

    /// <summary>
    /// A task is known only by its position in InviteTaskReward, so inserting an InviteTask element
    /// shifts the rewards of those after it.
    /// </summary>
    public void LoadFishInviteConfig(XElement section) =>
        m_fishInviteConfig = new()
        {
            MaxInvitee = section.U32("MaxInvitee"),
            InviteTaskReward = [.. section.Elements("InviteTask").Select(static task => task.U16("RewardID"))],
        };
}
