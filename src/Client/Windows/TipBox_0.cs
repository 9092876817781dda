using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Shows a reward, and what it is for, until the player confirms it. Further rewards are shown one after the other.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "TipBox_0")]
public sealed class TipBox_0 : BaseWnd
{
    private const int Cells = 6;

    [At("Title")] private readonly Label m_Title = null!;
    [At("OK")] private readonly PushButton m_Ok = null!;
    [At("Items/Grid")] private readonly Grid m_Grid = null!;
    private readonly Queue<Reward> m_Waiting = [];

    /// <summary>False: the box stays open when the player goes to another screen.</summary>
    public override bool BelongsToPlace => false;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    /// <summary>
    /// Shows a reward of the reward table. The amounts are followed by "x" and <paramref name="multiple"/>, unless that
    /// is 1.
    /// </summary>
    public void InitBox(TipBox_0_ZiTi kind, IReadOnlyList<tagItemOnce> items, int multiple, Action? end) =>
        Add(new(kind, items, multiple, OrdianryMusic.SignGetReward, end));

    public void BoxInit(TipBox_0_ZiTi kind, IReadOnlyList<tagItemOnce> items, Action? end) =>
        Add(new(kind, items, 1, OrdianryMusic.m_GoldJump, end));

    /// <summary>
    /// Closes the box at log-off and removes the rewards that wait to be shown, since the next player may be another
    /// one.
    /// </summary>
    public void Forget()
    {
        ShutDown();
        m_Waiting.Clear();
    }

    protected override void InitAndBindEvent()
    {
        var reward = m_Waiting.Peek();
        m_Ok.Clicked += OnOK;
        m_Title.Text = StringTable.Instance.GetString("Reward_" + reward.Kind);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(reward.Sound);
        tagItemOnce[] shownItems = [.. reward.Items.Take(Cells)];
        m_Grid.Fill(shownItems, (cell, grant) => Show(cell, grant, reward.Multiple));
        // Centres the grid, whose position is its top left corner.
        m_Grid.Node.Place = new(-m_Grid.Extent.X / 2, m_Grid.Extent.Y / 2, 0);
    }

    private static void Show(Node cell, tagItemOnce grant, int multiple)
    {
        if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(grant.ItemID, out var item))
            StrayIds.Instance.Tell("item", grant.ItemID);
        var isMedal = item?.ItemTypeID == EItemType.IT_Medal;
        var amount = isMedal ? Utility.GetMedalNumShow(grant.ItemSum) : Utility.NumberToStr(grant.ItemSum);
        var sum = multiple == 1 ? amount : $"{amount}x{multiple}";
        cell.SetSprite("Icon", item?.ItemIcon ?? "");
        cell.SetText("Sum", sum);
    }

    private void Add(Reward reward)
    {
        m_Waiting.Enqueue(reward);
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    private void OnOK()
    {
        ShutDown();
        var confirmed = m_Waiting.Dequeue();
        if (confirmed.End is { } end)
            RunningClient.Current.Stage.Schedule.Run(SceneObjMgr.Instance.m_UIPanelTransform, Call(end));
        if (m_Waiting.Count > 0)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    /// <summary>
    /// Calls <paramref name="end"/>, which may open another window, when the box has disappeared from the screen.
    /// </summary>
    private static IEnumerable<Wait> Call(Action end)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        end();
    }

    private sealed record Reward(
        TipBox_0_ZiTi Kind,
        IReadOnlyList<tagItemOnce> Items,
        int Multiple,
        OrdianryMusic Sound,
        Action? End
    );
}
