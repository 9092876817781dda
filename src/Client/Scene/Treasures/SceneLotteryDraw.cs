using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The window of the player's lottery: the six levels with their prizes, how far his catches have brought him, and the
/// card game.
/// </summary>
[Layout("SceneRes/UI/", "LotteryDraw")]
public sealed class SceneLotteryDraw : BaseWnd
{
    [At("Lottery")] private readonly Node m_LotteryWndObj = null!;
    [At("Lottery/CloseBtn")] private readonly PushButton m_CloseBtn = null!;
    [At("Lottery/Levels")] private readonly Choice m_Levels = null!;
    [At("Lottery/Levels/{0}/Name", GetLotteryLevelInfo.Highest)] private readonly Label[] m_LevelNames = null!;
    [At("Lottery/Levels/{0}/CanGetReward", GetLotteryLevelInfo.Highest)] private readonly Node[] m_CanGetReward = null!;
    [At("Lottery/Rewards/Grid")] private readonly Grid m_Grid = null!;
    [At("Lottery/FishKill")] private readonly Node m_FishKill = null!;
    [At("Lottery/FishKill/ProgressBar_Light")] private readonly Gauge m_ProgressBar_Light = null!;
    [At("Lottery/CurrentAward")] private readonly Label m_CurrentAward = null!;
    [At("Lottery/Draw")] private readonly PushButton m_Draw = null!;
    [At("Notice")] private readonly Node m_NoticeWndObj = null!;
    [At("Notice/0/Message")] private readonly Label m_NoticeLabel = null!;
    [At("Notice/0/OK")] private readonly PushButton m_NoticeOKBtn = null!;
    [At("Notice/0/Close")] private readonly PushButton m_NoticeCloseBtn = null!;
    [At("Cards")] private readonly Node m_CardWndObj = null!;
    private CardChoose? m_CardChoose;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    private static RoleLottery Lottery => PlayerRole.Instance.RoleLottery;

    /// <summary>Passes the hall's result, a prize or a refusal, to the card game.</summary>
    public void ShowCardChoose(tagLotteryResultEvent result) => m_CardChoose?.ShowChooseCard(result);

    /// <summary>
    /// Closes the window during a card game, because the hall sends the game table's complete state again and will not
    /// answer the earlier request.
    /// </summary>
    public void OnReset()
    {
        if (m_CardChoose is not null)
            ShutDown();
    }

    public override void ShutDown()
    {
        m_CardChoose?.End();
        m_CardChoose = null;
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_CloseBtn.Clicked += OnClose;
        m_Levels.Changed += level => ShowRewards((byte)(level + 1));
        m_Draw.Clicked += ShowNotice;
        m_NoticeCloseBtn.Clicked += () => m_NoticeWndObj.Shown = false;
        m_NoticeOKBtn.Clicked += PlayCards;
        ShowLevel();
        ShowNotice();
    }

    /// <summary>
    /// Shows the player's progress, and selects the next level, or the highest one if he has reached it.
    /// </summary>
    private void ShowLevel()
    {
        // Levels count from 1; 0 if the player hasn't reached any.
        var info = Lottery.GetLottryLevel();
        var reached = info.lotteryLevel;
        for (var i = 0; i < m_LevelNames.Length; i++)
            m_LevelNames[i].Text = GetLotteryLevelInfo.GetLotteryStr(i + 1);
        if (reached > 0)
            m_CanGetReward[reached - 1].Shown = true;

        // The two levels between which the progress is shown. There is none after the highest.
        var last = info.IsHighest ? reached - 1 : reached;
        var next = last + 1;
        m_Levels.Selected = next - 1;
        ShowRewards((byte)next);

        m_FishKill.SetSprite("Last", $"HongBaoLevel{last}");
        m_FishKill.SetSprite("Next", $"HongBaoLevel{next}");
        m_FishKill.SetText("LastName", info.GetCurLotteryStr());
        m_FishKill.SetText("NextName", info.GetNextLotteryStr());
        m_FishKill.SetText("CurrentKill", info.GetSliderValueTxt());
        m_ProgressBar_Light.Value = info.GetSliderValue();

        var points = GetLotteryLevelInfo.PointsOf(PlayerRole.Instance.RoleMe.GetLotteryScore());
        m_CurrentAward.Text = points.ToString("N0", CultureInfo.InvariantCulture);
    }

    private void ShowRewards(byte level)
    {
        var lottery = FishConfig.Instance.m_LotteryConfig.LotteryMap.GetValueOrDefault(level);
        var rewards = lottery?.RewardVec ?? [];
        var prizes = new List<Prize>();
        foreach (var reward in rewards)
            if (Prize.Of(reward.RewardID) is { } prize)
                prizes.Add(prize);

        m_Grid.Fill(prizes, static (row, prize) =>
        {
            row.SetSprite("Type", prize.Icon);
            row.SetText("Num", prize.Amount);
        });
    }

    /// <summary>
    /// Starts the card game if the player has reached a level. If he could still reach a higher one, he is first asked
    /// whether he wants to draw now.
    /// </summary>
    private void ShowNotice()
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic);
        var info = Lottery.GetLottryLevel();
        if (!Lottery.IsCanStarLottery(info.lotteryLevel))
            return;
        if (info.IsHighest)
        {
            PlayCards();
            return;
        }
        m_NoticeLabel.Text = StringTable.Instance.GetString(
            "UOM_Lottery_Notice",
            info.GetNextLotteryStr(),
            info.GetNeedScoreToNext()
        );
        m_NoticeWndObj.Shown = true;
    }

    private void PlayCards()
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_CloseUI);
        m_LotteryWndObj.Shown = false;
        m_NoticeWndObj.Shown = false;

        // Tips have to wait only from here on: before the card game, a tip may say why the player can't draw.
        Speakers.Instance.Join(Speaker.Draw, m_CardWndObj);
        m_CardChoose = new(m_CardWndObj, Lottery.GetLottryLevel().lotteryLevel, ShutDown);
    }
}
