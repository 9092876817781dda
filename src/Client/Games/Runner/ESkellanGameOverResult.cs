namespace Dorvane.Client.Games.Runner;

/// <summary>What the hall says to a run that has ended.</summary>
public enum ESkellanGameOverResult : byte
{
    SkellanGameOverResult_OK = 0,

    /// <summary>Nobody gets so far in that time, or the time is wrong.</summary>
    SkellanGameOverResult_Wrong_Timestamp = 1,

    SkellanGameOverResult_Wrong_Token = 2,
}
