namespace Dorvane.Client.Windows;

/// <summary>
/// A text from the operators that scrolls across the screen at regular intervals. Times are in seconds since 1970.
/// </summary>
public sealed class HorseLampItemInfo
{
    public int ID;
    public string Content = "";
    public uint StartTime;
    public uint EndTime;

    /// <summary>0 if it hasn't been shown yet.</summary>
    public uint LastShowTime;

    /// <summary>Seconds from one showing to the next. With 0, the text isn't shown at all.</summary>
    public uint RepeatTime;
}
