using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Shares;

/// <summary>
/// Shows the gold from a good visit to a fish room as a card, and lets the player share a picture of it.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "WXShareFriends")]
public sealed class ShareFriends : BaseWnd
{
    private const float OpeningSeconds = 0.5f;

    /// <summary>The card's area, as fractions of the screen from its lower left corner.</summary>
    private static readonly Box m_Card = new(0.055f, 0.127f, 0.055f + 0.864f, 0.127f + 0.748f);

    [At("0")] private readonly Node m_ShareCircle = null!;
    [At("0/1")] private readonly Node m_Close = null!;
    [At("0/8")] private readonly PushButton m_Share = null!;
    [At("0/11")] private readonly Node m_ShowShareReward = null!;
    [At("0/12")] private readonly Node m_ShareCount = null!;

    /// <summary>True after the card's picture has been saved, until the player has shared it.</summary>
    private bool m_CanShare;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static string PicturePath => RuntimeInfo.Instance.GetLocalPath("ShareImage.png");

    public void ShowGold(uint gold, uint minutes)
    {
        Windows.shareWinGold = gold;
        OpenUI(OpenUIStyle.None);
        m_ShareCircle.SetText("Win/0", Money.Shared.Write(gold));
        m_ShareCircle.SetText("Minutes/0", minutes + StringTable.Instance.GetString("Minutes"));
        var best = WeeklyBest.With(gold);
        m_ShareCircle.SetText("Best/0", Money.Shared.Write(best));
        var game = StringTable.Instance.GetString("Orvale_Fishing");
        m_ShareCircle.SetText("Says", StringTable.Instance.GetString("Win_Gold", game, gold));
        ShowRewards();
    }

    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
            Windows.OpenNoticeShare();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        var me = PlayerRole.Instance.RoleMe;
        Faces.Show(m_ShareCircle.At("Head/0").Need<Photo>(), me.GetFaceID(), me.GetUserID());
        m_ShareCircle.SetText("Name", me.GetNickName());
        var today = RunningClient.Current.Host.Clock.GetLocalNow();
        m_ShareCircle.SetText("Date", today.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture));
        m_Close.OnClick(ShutDown);
        m_Share.Clicked += EventShareCircle;

        // Hides the close button, the number of shares left and the notices until the picture has been taken.
        m_CanShare = false;
        m_Close.Shown = false;
        m_ShareCount.Shown = false;
        Windows.HideNoticeShare();
        TweenControl.TweenScaleEffect(m_BaseWndObject, OpeningSeconds, from_rate: 0.5f, to_rate: 1, isfrom: true, 0);
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, CaptureCard());
    }

    /// <summary>
    /// Returns the rewards for which this win qualifies now. If there are several, only the last one is paid.
    /// </summary>
    internal static IEnumerable<tagShareGold> Steps() =>
        FishConfig.Instance.m_ShareConfig.shareRewardList.Where(static step =>
        {
            // Despite its name, MaxGold is a number of shares.
            var dailyLimit = step.MaxGold;
            return Windows.shareWinGold >= step.WinGold && Windows.gameShareCount < dailyLimit;
        });

    /// <summary>Shows what sharing would bring now, and how many more times it is rewarded today.</summary>
    private void ShowRewards()
    {
        var left = (long)FishConfig.Instance.m_ShareConfig.GameShareSumEachDay - Windows.gameShareCount;
        var reward = 0u;
        var leftText = StringTable.Instance.GetString("Share_Conclusion");
        if (left > 0)
        {
            // The win on the card may qualify for several rewards, but only the last one is paid. 0 if for none.
            var rewards = Steps().Select(static step => step.Reward);
            reward = rewards.LastOrDefault();
            leftText = StringTable.Instance.GetString("Share_Left", left);
        }
        m_ShowShareReward.Shown = reward > 0;
        m_ShowShareReward.SetText("0", StringTable.Instance.GetString("Share_Own_Gold", reward));
        m_ShareCount.Need<Label>().Text = leftText;
    }

    private IEnumerable<Wait> CaptureCard()
    {
        yield return Wait.Seconds(OpeningSeconds);
        yield return Wait.EndOfFrame;
        // The origin of the stage is in its middle.
        var card = new Box(
            (m_Card.Left - 0.5f) * Stage.Width,
            (m_Card.Bottom - 0.5f) * Stage.Height,
            (m_Card.Right - 0.5f) * Stage.Width,
            (m_Card.Top - 0.5f) * Stage.Height
        );
        var capture = RunningClient.Current.Host.Device.Capture(card);
        yield return Wait.For(capture);
        var picture = capture.GetAwaiter().GetResult();
        if (picture is not null)
            m_CanShare = LocalFile.TryWrite(PicturePath, picture);
        m_Share.Node.Shown = m_CanShare;
        m_Close.Shown = true;
        m_ShareCount.Shown = true;
        Windows.OpenNoticeShare();
    }

    /// <summary>
    /// Shares the picture: once for each win, and only while the client is connected, since the hall has to be told.
    /// </summary>
    private void EventShareCircle()
    {
        if (!m_CanShare || NetServices.Instance.IsReturning)
            return;
        Windows.isShareUrl = false;
        var title = StringTable.Instance.GetString("Share_Title");
        var description = StringTable.Instance.GetString("Share_Description");
        var isShared = NativeInterface.WeiXinShareImage(PicturePath, title, description, circleOfFriends: true);
        m_CanShare = !isShared;
    }
}
