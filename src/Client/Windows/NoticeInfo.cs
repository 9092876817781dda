namespace Dorvane.Client.Windows;

/// <summary>A line that runs over the screen.</summary>
public sealed class NoticeInfo
{
    public string StrNotic = "";

    /// <summary>As its sender wished.</summary>
    public uint TextColor;

    public byte RollCount = 1;

    /// <summary>Seconds between two showings.</summary>
    public float RollInterval = 0.5f;

    /// <summary>Empty where no player sent it.</summary>
    public string userName = "";

    /// <summary>It runs before all others.</summary>
    public bool IsUrgent;

    /// <summary>Seconds that it has waited.</summary>
    public float Elapsed;
}
