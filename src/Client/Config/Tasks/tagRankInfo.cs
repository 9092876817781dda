namespace Dorvane.Client.Config;

/// <summary>A player on a rank board, from its downloaded list.</summary>
/// <param name="bIndex">His place.</param>
/// <param name="Param">What the board compares.</param>
public sealed record tagRankInfo(uint dwUserID, byte bIndex, uint dwFaceID, byte TitleID, bool Gender, string NickName, long Param, uint VipLevle);
