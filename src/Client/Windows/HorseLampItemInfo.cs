namespace Dorvane.Client.Windows;

/// <summary>A line that the operators let run over the screen again and again. Times are seconds since 1970.</summary>
public sealed class HorseLampItemInfo
{
    public int ID;
    public string Content = "";
    public uint StartTime;
    public uint EndTime;

    /// <summary>0 for never.</summary>
    public uint LastShowTime;

    /// <summary>Seconds between two showings; 0 holds it back.</summary>
    public uint RepeatTime;
}
