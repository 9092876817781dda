namespace Dorvane.Client.Config;

/// <summary>What a typed text is for.</summary>
public enum StringCheckType
{
    SCT_AccountName = 1,
    SCT_Password = 2,
    SCT_Normal = 3,
    SCT_CDKey = 4,
}
