using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// The announcement of the boss hunt: bullets earned so far, the time until the shooting begins, and the ranking of the
/// players who have won most.
/// </summary>
[Layout("QuorvikRes/Prefab/", "QuorvikActivity")]
public sealed class QuorvikActivity : BaseWnd
{
    /// <summary>Number of ranks that are shown by a picture instead of a number.</summary>
    private const int PaintedRanks = 3;
    private const int NameLength = 7;

    [At("Center/NoticeList/Grid")] private readonly Grid m_Grid = null!;
    [At("Center/ConsumLabel")] private readonly Label m_ConsumNum = null!;
    [At("Center/BulletNum")] private readonly Label m_BulletNum = null!;
    [At("Center/CosunmTime")] private readonly Label m_CosunmTime = null!;
    [At("Center/None")] private readonly Label m_None = null!;
    [At("Center/Texture")] private readonly Photo m_ContentTextrue = null!;
    [At("Center/GetConsum")] private readonly PushButton m_GetConsum = null!;

    /// <summary>Raised when the player chooses to enter the hunt.</summary>
    public event Action? Entered;

    protected override bool IsPopUp => true;

    private static RoleQuorvik Hunt => PlayerRole.Instance.RoleQuorvik;

    private static IReadOnlyList<tagRankInfo> Ranks => HallRanks.Instance[(byte)RankType.Quorvik_Rank];

    public void ShowGetConsumBtn(bool isshow) => m_GetConsum.Node.Shown = isshow;

    protected override void InitAndBindEvent()
    {
        m_GetConsum.Clicked += OnGetConsum;
        Follow<HuntChange>(() =>
        {
            m_BulletNum.Text = $"{Hunt.GetMaxBulletNum()}";
            m_ConsumNum.Text = Utility.NumberToStr(Hunt.GetnConsumeReward());
        });
        HallRanks.Instance.Follow(m_BaseWndObject!, ShowRank);
        RunningClient.Current.Stage.Schedule.Run(m_BaseWndObject!, CountDown());
        WebCall.Ask(m_BaseWndObject!, $"/api/notice/hunting", ShowNotice);
    }

    /// <summary>
    /// Closes the window. Unless a game is open below it, the lobby then shows the next of the windows that greet a
    /// player after the log-on.
    /// </summary>
    protected override void OnClose()
    {
        CloseUI(null, CloseUIStyle.None);
        if (!GlobalHallUIMgr.Instance.GameLogicMgr.Open.Any())
            HallRunTimeInfo.Instance.Login_UI?.CheckNext();
    }

    private static void ShowRow(Node row, tagRankInfo player)
    {
        var isPainted = player.bIndex is > 0 and <= PaintedRanks;
        row.SetText("RankIndexLabel", isPainted ? "" : player.bIndex.ToString(CultureInfo.InvariantCulture));
        row.At("RankIndexLabel/RankIndexSpirte").Shown = isPainted;
        if (isPainted)
            row.SetSprite("RankIndexLabel/RankIndexSpirte", $"RnakIndex{player.bIndex}");
        row.SetText("NickName", Utility.GetNameStr(player.NickName, NameLength));
        row.SetText("Reward", Utility.NumberToStr(player.Param));
    }

    private void ShowRank()
    {
        m_None.Node.Shown = Ranks.Count == 0;
        m_None.Text = HallRanks.Instance.WhyNone("Hunt_NoRanks");
        m_Grid.Fill(Ranks, ShowRow);
    }

    /// <summary>Shows the picture of the first notice. Usually there is none.</summary>
    private void ShowNotice(WebAnswer answer)
    {
        if (answer.Error is not null)
            return;
        var pictures = answer["notices"]["notice"].Each(static notice => notice["content"].Text);
        var first = pictures.FirstOrDefault();
        if (!string.IsNullOrEmpty(first))
            WebPictures.GetTextrueByUrl(first, m_ContentTextrue);
    }

    private IEnumerable<Wait> CountDown()
    {
        while (true)
        {
            m_CosunmTime.Node.Shown = Hunt.IsInConsumeTimeShowActiveTime();
            m_CosunmTime.Text = StringTable.Instance.GetString("Torpedo_Shoot") + Hunt.GetLastTimeToActive();
            yield return Wait.Seconds(1);
        }
    }

    private void OnGetConsum()
    {
        if (!Hunt.IsInHunterTime())
        {
            var text = StringTable.Instance.GetString("QuorvikEnd");
            GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.QuorvikEnd2, roomId: 0, exData: 0);
            return;
        }
        CloseUI(null, CloseUIStyle.None);
        Entered?.Invoke();
    }
}
