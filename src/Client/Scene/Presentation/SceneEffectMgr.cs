using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Shows what happens at the table: nets, lights, gold, the arrival of boss fish, and the background's moving things.
/// </summary>
public sealed class SceneEffectMgr
{
    /// <summary>
    /// Seconds for which the banner of a boss fish may wait for other messages; after that, the fish's arrival is no
    /// longer news.
    /// </summary>
    private const float BannerPatience = 5;

    private static readonly Colour m_GreatLight = new(255, 206, 92);
    private static readonly Colour m_PacketLight = new(255, 90, 70);

    private readonly BackEffects m_Back = new();
    private Sparks? m_Front;
    private Sparks? m_Behind;
    private BossAlarm? m_Alarm;
    private Rehearsal? m_Rehearsal;
    private Node? m_Banner;

    /// <summary>Seconds for which the next banner may still wait for other messages; 0 or less if none waits.</summary>
    private float m_BannerWait;

    /// <summary>Null until the scene is built.</summary>
    public SceneGoldEffect? m_GoldEffect { get; private set; }

    public CatchSparks? Sparks { get; private set; }

    public void Init()
    {
        var parent = SceneObjMgr.Instance.m_UIPanelTransform;
        var chance = new Random((int)GlobalTimer.Instance.Ticks);

        // Lights are drawn below all windows, and gold behind the players' panels.
        m_Front = new(parent, depth: -1);
        m_Behind = new(SceneObjMgr.Instance.m_Background);
        Sparks = new(m_Front, m_Behind, chance);
        m_GoldEffect = new(parent, Sparks, chance);
        m_Alarm = new(SceneRuntime.FishMgr!, ShowBossComing);
        SceneRuntime.FishMgr!.Paid += FishCatched;

        // All pictures of effects are drawn once while the room opens, so that the first catch doesn't stutter.
        var gallery = parent.Stage!.Gallery;
        var names = CatchSparks.Pictures.Concat(SkillShow.Pictures);
        var sparkPictures = names.Select(name => gallery.Find(name));
        var pictures = sparkPictures.Concat(m_GoldEffect.Pictures);
        m_Rehearsal = new(parent, pictures);
    }

    public void Update(float delta)
    {
        m_Rehearsal?.End();
        m_Rehearsal = null;
        m_Alarm?.Update(delta);
        UpdateBanner(delta);
        m_GoldEffect?.Update(delta);
        m_Front?.Update(delta);
        m_Behind?.Update(delta);
    }

    /// <summary>
    /// Drops all gold in flight without crediting it: the hall is about to send the players' current gold.
    /// </summary>
    public void Clear() => m_GoldEffect?.Clear();

    /// <summary>
    /// Credits all gold in flight and removes all effects. Remove the fish first, since they may still owe gold.
    /// </summary>
    public void Shutdown()
    {
        ClearBackEffect();
        if (m_GoldEffect is null)
            return;
        SceneRuntime.FishMgr!.Paid -= FishCatched;
        m_Rehearsal?.End();
        m_Alarm!.Shutdown();
        m_GoldEffect.Shutdown();
        m_Front!.Shutdown();
        m_Behind!.Shutdown();
    }

    public void ClearBackEffect() => m_Back.Clear();

    public void LoadBackEffect(byte backgroundImage) => m_Back.Load(backgroundImage);

    /// <param name="position">Position in the world.</param>
    public void PlayFishNet(Vector3 position, byte launcherType, byte clientSeat) =>
        Sparks?.Net(Lens.ToScreen(position), launcherType, clientSeat == SceneRuntime.MyClientSeat);

    public bool HaveFlyGold(byte seat) => m_GoldEffect?.HaveFlyGold(seat) == true;

    public void ShowGetGoldNum(int goldNum, byte clientSeat) => m_GoldEffect?.ShowGetGold($"+{goldNum}", clientSeat);

    public void ShowGetHongBaoNum(string amount, byte clientSeat) =>
        m_GoldEffect?.ShowGetGold("+" + amount, clientSeat);

    /// <param name="position">Position in window units.</param>
    public void ShowUnLockRateReward(Vector2 position) => m_GoldEffect?.ShowUnLockRateReward(position);

    /// <summary>
    /// Shows the banner that announces a boss fish for a short time, as soon as no more important message is shown. If
    /// that takes longer than <see cref="BannerPatience"/>, the banner isn't shown at all.
    /// </summary>
    public void ShowBossComing()
    {
        m_BannerWait = BannerPatience;
        UpdateBanner(0);
    }

    private void UpdateBanner(float delta)
    {
        var isOpen = m_Banner is { Gone: false };
        var isNextWaiting = m_BannerWait > 0;
        if (!isOpen && !isNextWaiting)
            return;

        // An open banner is hidden while a more important message is shown.
        var maySpeak = Speakers.Instance.MaySpeak(Speaker.Giant);
        m_Banner?.Shown = isOpen && maySpeak;

        m_BannerWait -= delta;
        if (m_BannerWait > 0 && maySpeak)
            OpenBanner();
    }

    private void OpenBanner()
    {
        m_BannerWait = 0;
        var template = ResManager.Instance.LoadObject<Node>("BossComingEffect", "SceneRes/UI/", ResType.SceneRes);
        m_Banner = template?.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        if (m_Banner is not null)
            Speakers.Instance.Join(Speaker.Giant, m_Banner);
    }

    /// <summary>
    /// Shows the gold of a caught fish as flying coins, which credit it when they arrive. Credits it at once, without
    /// coins, if the fish was removed before its death could be shown, if it can't be seen or, in a contest, if another
    /// player caught it.
    /// </summary>
    private void FishCatched(FishPayout payout)
    {
        var (fish, cd, isAtOnce) = payout;
        var isMine = cd.ClientSeat == SceneRuntime.MyClientSeat;
        var isVisible = fish.Position.Z >= ConstValue.NEAR_Z;
        var isOfRival = MatchJudge.IsMatch() && !isMine;
        if (isAtOnce || !isVisible || isOfRival)
        {
            SceneGoldEffect.Credit(cd, cd.GoldOf(fish.FishType));
            return;
        }

        var position = Lens.ToScreen(fish.Position);
        var kind = fish.Tank.Setting.FishDataList[fish.FishType];
        SceneSounds.Play((OrdianryMusic)kind.Music, cd.ClientSeat);

        Sparks!.Catch(position, size: Math.Clamp(fish.LengthOnScreen, 60, 360));
        m_GoldEffect!.ShowGoldEffect(cd, fish, position);
        if (fish.IsHongBaoFish)
        {
            var medals = SceneGoldEffect.CaculateMedal(cd, fish);
            Celebrate(cd, position, (uint)medals, BossFishGoldResultType.HongBao);
        }
        else if (fish.IsShowCoinEffect)
        {
            var gold = cd.GoldOf(fish.FishType);
            Celebrate(cd, position, (uint)gold, BossFishGoldResultType.BOSS);
        }

        if (fish.DropReward != 0)
            ShowDroppedItems(fish.DropReward, cd.ClientSeat, position);
    }

    /// <summary>Celebrates the catch of a valuable fish, or of one with a red packet.</summary>
    /// <param name="amount">Gold or, for a red packet, its value in hundredths.</param>
    private void Celebrate(CatchedData cd, Vector2 position, uint amount, BossFishGoldResultType type)
    {
        SceneSounds.Play(OrdianryMusic.catch_bossfish, cd.ClientSeat);
        if (type == BossFishGoldResultType.BOSS)
        {
            SceneSounds.Play(OrdianryMusic.BingGo, cd.ClientSeat);
            Sparks!.Boss(position, m_GreatLight);
        }
        else
        {
            ShowGetHongBaoNum(Utility.GetMedalNumShow(amount), cd.ClientSeat);
            Sparks!.Boss(position, m_PacketLight);
        }

        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_BOSS);
        m_GoldEffect!.GetCatchSpecialFishResult(cd.ClientSeat, amount, type);
    }

    private void ShowDroppedItems(ushort reward, byte clientSeat, Vector2 position)
    {
        var dropped = FishConfig.Instance.GetRewardOnceByID(reward);
        foreach (var item in dropped?.RewardItemVec ?? [])
        {
            if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(item.ItemID, out var kind))
                continue;

            if (kind.ItemTypeID == EItemType.IT_Currey)
                m_GoldEffect!.ShowDiamond(clientSeat, position, item.ItemSum);
            else
                MoveDropCard(item.ItemID, position, clientSeat);
        }
    }

    private static void MoveDropCard(uint itemID, Vector2 from, byte clientSeat) =>
        SceneRuntime.LogicUI?.Treasures.DropItem.MoveDropCard(from, DropItemManager.CannonOf(clientSeat), itemID);
}
