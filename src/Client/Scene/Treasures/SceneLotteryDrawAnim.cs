using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The card game for the room's red packet. The hall has already decided what the player gets: his choice only
/// determines which card shows it. The medals are added to the amount at his cannon when the card has arrived there.
/// </summary>
[Layout("SceneRes/UI/", "LotteryDrawAnim")]
public sealed class SceneLotteryDrawAnim : BaseWnd
{
    private const float PickSeconds = 3;

    /// <summary>Seconds until the other cards are turned over.</summary>
    private const float OthersSeconds = 0.5f;
    private const float ReadSeconds = 3;
    private const float FlightWait = 0.75f;

    private static readonly Colour m_Light = new(255, 130, 90);

    [At("Card/{0}", 6)] private readonly Node[] m_Cards = null!;
    [At("Title")] private readonly Label m_Title = null!;
    [At("CountDownLabel")] private readonly Label m_CountDownLabel = null!;
    private CardItem[] m_CardsList = [];
    private LC_Pkt_TakeRoomLotteryReward m_Reward = new();
    private int? m_ChooseItem;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override Speaker Speaker => Speaker.Draw;

    protected override bool IsPopUp => true;

    public void ShowLottertDraw(LC_Pkt_TakeRoomLotteryReward reward)
    {
        m_Reward = reward;
        OpenUI(OpenUIStyle.None);
    }

    /// <summary>
    /// Turns over the card that the player has picked, or the first card if his time is up. Later choices are ignored.
    /// </summary>
    public void OnCardChoose(int index)
    {
        if (m_ChooseItem is not null || index < 0 || index >= m_CardsList.Length)
            return;
        m_ChooseItem = index;
        var mine = m_CardsList[index];
        var prize = m_Reward.RewardArray[m_Reward.byRewardSel];
        Show(mine, prize);
        mine.Choose();
        m_Title.Text = StringTable.Instance.GetString("Lottery_Won");
        SceneRuntime.LogicUI?.Treasures.Glitter.Burst(mine.PlaceOnScreen, size: 170, m_Light, coins: 20);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SignGetReward);
    }

    protected override void InitAndBindEvent()
    {
        m_ChooseItem = null;
        m_CardsList = [.. m_Cards.Select(NewItem)];
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, Play());

        CardItem NewItem(Node card, int number) => new(card, () => OnCardChoose(number));
    }

    private static void Show(CardItem card, uint amount)
    {
        card.Write(new(Icon: "2000", Utility.GetMedalNumShow(amount), Name: "", amount));
        card.Turn(isUp: true);
    }

    private IEnumerable<Wait> Play()
    {
        yield return Wait.For(Countdown.Run(m_CountDownLabel, PickSeconds, () => m_ChooseItem is not null));
        OnCardChoose(0); // ignored if the player has picked a card
        var mine = m_CardsList[m_ChooseItem!.Value];
        yield return Wait.Seconds(OthersSeconds);

        // The other cards get the other prizes, in order.
        var nextCard = 0;
        for (var i = 0; i < m_Reward.RewardArray.Length; i++)
        {
            var isOwnPrize = i == m_Reward.byRewardSel;
            if (isOwnPrize)
                continue;

            if (m_CardsList[nextCard] == mine)
                nextCard++;
            Show(m_CardsList[nextCard], m_Reward.RewardArray[i]);
            m_CardsList[nextCard].Dim();
            nextCard++;
        }

        yield return Wait.For(Countdown.Run(m_CountDownLabel, ReadSeconds, static () => false));

        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_lottery4);
        mine.FlyToCannon(FlightWait, static () => PlayerRole.Instance.RoleLottery.IsInLotteryDrawAnim = false);
        ShutDown();
    }
}
