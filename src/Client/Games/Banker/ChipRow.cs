using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The five chips to bet with, of which one is selected. If it becomes too large to bet, the largest possible one is
/// selected instead.
/// </summary>
public sealed class ChipRow : BankerPart
{
    public static readonly uint[] Values = [1000, 10_000, 100_000, 500_000, 1_000_000];

    [At("Chip{0}", 5)] private readonly PushButton[] m_Chips = null!;
    [At("Marker")] private readonly Node m_Marker = null!;

    public ChipRow(BankerWnd window, Node node)
        : base(window, node)
    {
        for (var i = 0; i < m_Chips.Length; i++)
        {
            var chip = i;
            m_Chips[chip].Clicked += () => OnClick(chip);
        }
    }

    /// <summary>The player has pressed a chip.</summary>
    public event Action? Chosen;

    public int Chip { get; private set; }

    public uint Value => Values[Chip];

    /// <summary>
    /// Selects a chip without raising <see cref="Chosen"/>, and without remembering it as the player's own choice.
    /// </summary>
    public void Choose(int chip)
    {
        Chip = chip;
        m_Marker.Shown = true;
        m_Marker.Place = m_Chips[chip].Node.Place;
    }

    /// <summary>
    /// Disables the chips that may not be bet, and selects the largest possible one if the selected one is too large.
    /// If a chip may be bet, all smaller ones must be allowed, too.
    /// </summary>
    /// <param name="ifNone">Index of the chip to select if none may be bet.</param>
    public void Allow(Func<uint, bool> mayBet, int ifNone = 0)
    {
        var largest = -1;
        for (var chip = 0; chip < m_Chips.Length; chip++)
        {
            m_Chips[chip].IsEnabled = mayBet(Values[chip]);
            if (m_Chips[chip].IsEnabled)
                largest = chip;
        }
        var isAnyAllowed = largest >= 0;
        if (isAnyAllowed)
            Choose(Math.Min(Chip, largest));
        else
            Choose(ifNone);
        m_Marker.Shown = isAnyAllowed;
    }

    private void OnClick(int chip)
    {
        Window.LastChip = chip;
        Choose(chip);
        Chosen?.Invoke();
    }
}
