namespace Dorvane.Client.Config;

/// <summary>Limits and prices that hold everywhere.</summary>
public sealed class tagFishSystem
{
    public uint AchievementRankSum;

    /// <summary>How many lines the list of announcements keeps.</summary>
    public uint AnnouncementSum;

    public ushort FirstBindPhoneRewardID;

    /// <summary>The most gold that a player may hold.</summary>
    public uint MaxGobelSum;

    public uint ChangeNickNameNeedItemID;
    public uint ChangeNickNameNeedItemSum;
    public uint ChangeGenderNeedItemID;
    public uint ChangeGenderNeedItemSum;

    /// <summary>Used in the bag, it asks for the new nickname.</summary>
    public uint ChangeNameItemID;

    /// <summary>What a message to the whole world costs.</summary>
    public uint SendMessageItemID;
    public ushort SendMessageItemSum;

    public ushort MaxAccountSameIP;
    public ushort MaxAccountSameMAC;
    public ushort ShowPayCenterVIP;
}
