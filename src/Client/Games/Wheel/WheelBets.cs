using System.Globalization;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Wheel;

/// <summary>The betting panel, with the twelve areas and the chips.</summary>
public sealed class WheelBets : BankerPart
{
    private const int Areas = 12;

    /// <summary>Index of the chip selected for a player who hasn't chosen one.</summary>
    private const int UsualChip = 1;

    [At("Areas/Area{0}", Areas)] private readonly Node[] m_Areas = null!;
    [At("Chips")] private readonly Node m_ChipRow = null!;
    [At("Repeat")] private readonly PushButton m_Repeat = null!;
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("All")] private readonly Label m_All = null!;
    [At("Mine")] private readonly Label m_Mine = null!;
    private readonly RoleDial m_Wheel;
    private readonly ChipRow m_Chips;

    public WheelBets(BankerWnd window, RoleDial wheel, Node node, PushButton opener)
        : base(window, node)
    {
        m_Wheel = wheel;
        m_Chips = new(window, m_ChipRow);
        m_Chips.Choose(window.LastChip < 0 ? UsualChip : window.LastChip);
        Drawer = new(node, closedOffset: new(0, -640));
        opener.Clicked += () => Drawer.IsOpen = true;
        m_Close.Clicked += () => Drawer.IsOpen = false;
        m_Repeat.Clicked += RepeatBets;
        for (byte i = 0; i < Areas; i++)
        {
            var area = i;
            m_Areas[area].OnClick(() => wheel.OnAddGlobel(m_Chips.Value, area));
            WheelSigns.Show(m_Areas[area].At("Sign"), area);
        }
        Hear<tagBankerUpdate>(_ => Show());
        Hear<tagBankerAddGlobel>(e =>
        {
            Show();
            var isRepeated = e.Index == byte.MaxValue;
            if (isRepeated && e.Result)
                m_Repeat.Pause(ButtonVerbs.Moment);
        });
    }

    public Drawer Drawer { get; }

    public override void Show()
    {
        for (var area = 0; area < Areas; area++)
        {
            var node = m_Areas[area];
            var ownBet = Window.OwnBets[area];
            node.SetText("Rate", m_Wheel.TableAreaDataRate[area].ToString(CultureInfo.InvariantCulture));
            WheelSigns.ShowSum(node.At("Total").Need<Label>(), Table.GlobelNum[area]);
            WheelSigns.ShowSum(node.At("Mine/Sum").Need<Label>(), ownBet);
            node.At("Mine").Shown = ownBet > 0;
        }
        WheelSigns.ShowSum(m_All, Table.GlobelNum.Sum(static bet => (decimal)bet));
        WheelSigns.ShowSum(m_Mine, Window.OwnSum);
    }

    /// <summary>
    /// Selects the largest chip that the player can still pay, if he can't pay the current one. If he can't pay any
    /// chip, the selection stays: he gets a message when he bets.
    /// </summary>
    public void LowerChip(uint gold)
    {
        var largest = Array.FindLastIndex(ChipRow.Values, value => value <= gold);
        var canPayNone = largest < 0;
        if (canPayNone || largest >= m_Chips.Chip)
            return;
        Window.LastChip = largest;
        m_Chips.Choose(largest);
    }

    /// <summary>Bets again what the player bet in the last round.</summary>
    private void RepeatBets()
    {
        var isSent = m_Wheel.OnAddGlobelByLog();
        m_Repeat.Await<LC_Cmd_DialRoleBetGlobelByLog>(isSent);
    }
}
