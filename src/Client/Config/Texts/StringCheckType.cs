namespace Dorvane.Client.Config;

/// <summary>What a text that a player types is used for, which decides how it is checked.</summary>
public enum StringCheckType
{
    SCT_AccountName = 1,
    SCT_Password = 2,
    SCT_Normal = 3,
    SCT_CDKey = 4,
}
