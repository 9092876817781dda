namespace Dorvane.Client.Games.Banker;

/// <summary>The hall has granted or refused what the player wished about the bank, or about his place in line for it.</summary>
public sealed record BankerAnswer(RoleBanker Table);
