namespace Dorvane.Client.Games.Runner;

/// <summary>The hall's verdict on a finished run.</summary>
public enum ESkellanGameOverResult : byte
{
    SkellanGameOverResult_OK = 0,

    /// <summary>
    /// The distance can't be reached in the reported time, that time is impossible, or the hall no longer remembers the
    /// start of the run.
    /// </summary>
    SkellanGameOverResult_Wrong_Timestamp = 1,

    SkellanGameOverResult_Wrong_Token = 2,
}
