namespace Dorvane.Client.Config;

/// <summary>Gold for showing a win: for wins of WinGold and more, while fewer than MaxGold were shown that day.</summary>
public readonly record struct tagShareGold(uint WinGold, uint MaxGold, uint Reward);
