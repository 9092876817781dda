namespace Dorvane.Client.Config;

/// <summary>A player's row in the downloaded rank list of a contest.</summary>
public sealed record tagMonthRank(byte Index, uint UserID, uint FaceID, string NickName, uint Socres, uint VipSocres);
