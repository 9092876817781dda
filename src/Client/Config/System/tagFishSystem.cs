namespace Dorvane.Client.Config;

/// <summary>Limits and prices that apply to the whole game.</summary>
public sealed class tagFishSystem
{
    public uint AchievementRankSum;

    /// <summary>The most entries that the shop's news show.</summary>
    public uint AnnouncementSum;

    public ushort FirstBindPhoneRewardID;

    /// <summary>
    /// The limit for a player's gold. Not in effect: it is only checked for offers in
    /// <see cref="FishConfig.m_FishRecharge"/>, which is always empty.
    /// </summary>
    public uint MaxGobelSum;

    public uint ChangeNickNameNeedItemID;
    public uint ChangeNickNameNeedItemSum;
    public uint ChangeGenderNeedItemID;
    public uint ChangeGenderNeedItemSum;

    /// <summary>An item that lets the player type a new nickname when he uses it in the bag.</summary>
    public uint ChangeNameItemID;

    /// <summary>The item, and how many of it, that a message to all players costs.</summary>
    public uint SendMessageItemID;
    public ushort SendMessageItemSum;

    public ushort MaxAccountSameIP;
    public ushort MaxAccountSameMAC;
    public ushort ShowPayCenterVIP;
}
