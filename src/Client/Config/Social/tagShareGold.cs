namespace Dorvane.Client.Config;

/// <summary>
/// Gold for sharing a win of at least WinGold, as long as the player has shared fewer than MaxGold wins that day.
/// </summary>
public readonly record struct tagShareGold(uint WinGold, uint MaxGold, uint Reward);
