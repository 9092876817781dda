using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// What players can win in a fish room besides the usual gold for a fish: the red packet, the lottery, prizes that fly
/// to their cannons, and very good catches.
/// </summary>
public sealed class RoomTreasures
{
    /// <summary>
    /// Seconds to wait for the red packet's prize. Until then the medals shown at the player's cannon are not updated.
    /// </summary>
    private const float AnswerSeconds = 10;

    private readonly SceneHongBao m_HongBao = new();

    /// <summary>
    /// Flashes and sparks below the windows that the player has opened, because other players win prizes while he is
    /// choosing his card.
    /// </summary>
    private readonly Glitter m_OnSea = new(PanleLayer.NormalAdd);
    private float m_Waited;

    public RoomTreasures()
    {
        DropItem = new(m_OnSea);
        Wonderful = new(m_OnSea);
    }

    /// <summary>Flashes and sparks above the windows of the lottery and the red packet.</summary>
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

        // The draw has been requested, but no window shows it yet.
        var isPrizeAwaited = Lottery.IsInLotteryDrawAnim && !LotteryDrawAnim.IsShow() && DropItem.IsEmpty;
        m_Waited = isPrizeAwaited ? m_Waited + delta : 0;
        if (m_Waited > AnswerSeconds)
        {
            Lottery.IsInLotteryDrawAnim = false;
            GlobalHallUIMgr.Instance.Tip("MiniGame_NoAnswer", 3);
        }
    }

    /// <summary>
    /// Passes the lottery's result to its window. Medals also float up at the player's seat, like those from a fish.
    /// </summary>
    public void ShowLotteryResult(tagLotteryResultEvent result)
    {
        LotteryDraw.ShowCardChoose(result);
        if (!result.Result)
            return;

        var items = FishConfig.Instance.GetRewardOnceByID(result.RewardID)?.RewardItemVec ?? [];
        if (items.Count == 0)
            return;

        var first = items[0];
        var kind = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(first.ItemID);
        if (kind?.ItemTypeID == EItemType.IT_Medal)
        {
            var amount = Utility.GetMedalNumShow(first.ItemSum);
            SceneRuntime.EffectMgr?.ShowGetHongBaoNum(amount, SceneRuntime.MyClientSeat);
        }
    }

    /// <summary>
    /// Called when the hall sends the game table's complete state again: a pending lottery request will not be
    /// answered.
    /// </summary>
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
