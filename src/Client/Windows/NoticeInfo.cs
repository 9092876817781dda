namespace Dorvane.Client.Windows;

/// <summary>A text that scrolls across the screen.</summary>
public sealed class NoticeInfo
{
    public string StrNotic = "";

    /// <summary>The colour that the hall sent with the text. The client doesn't use it.</summary>
    public uint TextColor;

    public byte RollCount = 1;

    /// <summary>Seconds that the text waits before each showing.</summary>
    public float RollInterval = 0.5f;

    /// <summary>Nickname of the player who sent the text or whom it is about; empty if there is none.</summary>
    public string userName = "";

    /// <summary>True if the text is shown before all that aren't urgent.</summary>
    public bool IsUrgent;

    /// <summary>
    /// Seconds that the text has waited since it was added or last shown. The time while another text is shown doesn't
    /// count.
    /// </summary>
    public float Elapsed;
}
