using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>All that a room lets its player win beside the gold of its fish.</summary>
public sealed class RoomTreasures
{
    /// <summary>How long the player's medals are held back for a draw of which the server says nothing.</summary>
    private const float AnswerSeconds = 10;

    private readonly SceneHongBao m_HongBao = new();

    /// <summary>Below what the player has opened: others win, too, while he sits over his cards.</summary>
    private readonly Glitter m_OnSea = new(PanleLayer.NormalAdd);
    private float m_Waited;

    public RoomTreasures()
    {
        DropItem = new(m_OnSea);
        Wonderful = new(m_OnSea);
    }

    /// <summary>Over the windows of the draws.</summary>
    public Glitter Glitter { get; } = new(PanleLayer.PopWnd3);

    public SceneWonderful Wonderful { get; }

    public DropItemManager DropItem { get; }

    public SceneLotteryDraw LotteryDraw { get; } = new();

    public SceneLotteryDrawAnim LotteryDrawAnim { get; } = new();

    private static RoleLottery Lottery => PlayerRole.Instance.RoleLottery;

    public void Init()
    {
        m_OnSea.Init();
        Glitter.Init();
        Lottery.IsInLotteryDrawAnim = false;
        m_HongBao.OpenUI(OpenUIStyle.None);
    }

    public void Update(float delta)
    {
        Wonderful.Update(delta);
        DropItem.Update(delta);
        m_OnSea.Update(delta);
        Glitter.Update(delta);
        m_Waited = Lottery.IsInLotteryDrawAnim && !LotteryDrawAnim.IsShow() && DropItem.IsEmpty ? m_Waited + delta : 0;
        if (m_Waited > AnswerSeconds)
        {
            Lottery.IsInLotteryDrawAnim = false;
            GlobalHallUIMgr.Instance.Tip("MiniGame_NoAnswer", 3);
        }
    }

    /// <summary>Medals also float up at the seat, as those of a fish do.</summary>
    public void ShowLotteryResult(tagLotteryResultEvent result)
    {
        LotteryDraw.ShowCardChoose(result);
        if (result.Result && FishConfig.Instance.GetRewardOnceByID(result.RewardID)?.RewardItemVec is [var first, ..] &&
            FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(first.ItemID)?.ItemTypeID == EItemType.IT_Medal)
            SceneRuntime.EffectMgr?.ShowGetHongBaoNum(Utility.GetMedalNumShow(first.ItemSum), SceneRuntime.MyClientSeat);
    }

    /// <summary>The server tells the table anew: draws that waited for an answer get none.</summary>
    public void OnReset() => LotteryDraw.OnReset();

    public void ShutDown()
    {
        Wonderful.ShutDown();
        DropItem.ShutDown();
        LotteryDraw.ShutDown();
        LotteryDrawAnim.ShutDown();
        m_HongBao.ShutDown();
        m_OnSea.ShutDown();
        Glitter.ShutDown();
        Lottery.IsInLotteryDrawAnim = false;
    }
}
