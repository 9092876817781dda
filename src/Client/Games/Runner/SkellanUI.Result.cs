using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Runner;

/// <summary>The panel that shows a run's distance, rank and prize.</summary>
public sealed partial class SkellanUI
{
    private const float SlotWidth = 150;
    private const float SlotSeconds = 0.3f;

    [At("Center/ResultPanel")] private readonly Node m_ResultPanel = null!;
    [At("Center/ResultPanel/ThisDistance")] private readonly Label m_ThisDistance = null!;
    [At("Center/ResultPanel/ThisRank")] private readonly Label m_ThisRank = null!;
    [At("Center/ResultPanel/BestRank")] private readonly Label m_BestRank = null!;
    [At("Center/ResultPanel/ResultTips")] private readonly Label m_ResultTips = null!;
    [At("Center/ResultPanel/RewardTips")] private readonly Node m_RewardTips = null!;
    [At("Center/ResultPanel/NoneItem")] private readonly Node m_NoneItem = null!;
    [At("Center/ResultPanel/Grid")] private readonly Node m_Slots = null!;

    private void ShowResult()
    {
        m_PauseSecondsLeft = null;
        m_World.End();
        m_ExitPanel.Shown = false;
        m_Back.Shown = false;
        m_ResultPanel.Shown = true;
        // While the panel is shown, no news scrolls across the screen: it would cover the panel's title.
        Speakers.Instance.Join(Speaker.Win, m_ResultPanel);
        var score = m_Run.CurScore;
        var result = Room.Standings.Judge(score, Room.IPool);
        m_LastDistance.Text = Utility.NumberToStr(Room.OldScore.oldScore);
        m_ThisDistance.Text = StringTable.Instance.GetString("SeaMile", Utility.NumberToStr(score));
        m_ThisRank.Text = SkellanRank.NameOf(result.ThisRank);
        m_BestRank.Text = SkellanRank.NameOf(result.BestRank);
        m_ResultTips.Text = StringTable.Instance.GetString(result.Hint, Utility.NumberToStr(result.Gap));
        ShowPrize(result.Prize);
    }

    /// <summary>
    /// Shows the gold from the pool in the first slot and the items in the others. Empty slots are hidden, and the rest
    /// are centred.
    /// </summary>
    private void ShowPrize(SkellanPrize? prize)
    {
        m_NoneItem.Shown = prize is null;
        m_RewardTips.Shown = prize is not null;
        SetSlot(0, "Skellan_Rank_Coin", prize?.Coins);
        for (var i = 1; i < m_Slots.Children.Count; i++)
        {
            var item = prize?.Items.ElementAtOrDefault(i - 1);
            if (item is { } known)
                SetSlot(i, SkellanRank.IconOf(known), known.ItemSum);
            else
                SetSlot(i, icon: "", count: null);
        }
        SlideSlotsApart();
    }

    /// <summary>Moves the visible slots from the middle of the row to their positions side by side.</summary>
    private void SlideSlotsApart()
    {
        var shown = m_Slots.Children.Where(static slot => slot.Shown).ToList();
        var middle = (shown.Count - 1) / 2f;
        for (var i = 0; i < shown.Count; i++)
        {
            var place = new Vector3((i - middle) * SlotWidth, 0, 0);
            m_Slots.Stage!.Motions.Place(shown[i], Vector3.Zero, place, SlotSeconds, new(Ease.Out));
        }
    }

    private void SetSlot(int number, string icon, long? count)
    {
        var slot = m_Slots[number];
        slot.Shown = count is not null;
        slot.SetSprite("Sprite", icon);
        slot.SetText("Label", Utility.NumberToStr(count ?? 0));
    }
}
