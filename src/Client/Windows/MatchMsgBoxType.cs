namespace Dorvane.Client.Windows;

/// <summary>The occasions on which the message box of the contests opens.</summary>
public enum MatchMsgBoxType
{
    Match_Start,
    Match_Leave,
    Match_End,
    Match_Good,
    Match_BuyGold,
    Match_ProtectNew,
}
