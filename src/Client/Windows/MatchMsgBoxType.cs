namespace Dorvane.Client.Windows;

/// <summary>What the contest box is about.</summary>
public enum MatchMsgBoxType
{
    Match_Start,
    Match_Leave,
    Match_End,
    Match_Good,
    Match_BuyGold,
    Match_ProtectNew,
}
