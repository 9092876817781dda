namespace Dorvane.Client.Config;

/// <summary>A place in a contest, from its downloaded list.</summary>
public sealed record tagMonthRank(byte Index, uint UserID, uint FaceID, string NickName, uint Socres, uint VipSocres);
