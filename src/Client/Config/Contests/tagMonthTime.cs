namespace Dorvane.Client.Config;

/// <summary>When a contest runs. Times of day are the server's, lengths are minutes.</summary>
public sealed class tagMonthTime
{
    public byte ID;

    /// <summary>0 Sunday to 6 Saturday; 8 every day.</summary>
    public byte BeginWeek;

    public byte BeginHour;
    public byte BeginMin;

    /// <summary>How long a run lasts.</summary>
    public ushort AllLastMin;

    /// <summary>From the end of a run to the start of the next.</summary>
    public ushort WriteLastMin;

    /// <summary>The sign-up opens so long after a run's start.</summary>
    public ushort SignWriteMin;

    public ushort SignLastMin;

    /// <summary>Players may enter so long after a run's start.</summary>
    public ushort StarWriteMin;

    public ushort SratLastMin;

    /// <summary>RunSum runs follow each other, else there is one.</summary>
    public bool IsContinue;

    public ushort RunSum;
}
